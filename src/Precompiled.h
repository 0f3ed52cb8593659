#pragma once

// The standard headers that nearly every file needs.

// The library's own stable sort calls what it has deprecated.
#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wdeprecated-declarations"
#include <algorithm>
#pragma clang diagnostic pop

#include <array>
#include <atomic>
#include <chrono>
#include <cmath>
#include <coroutine>
#include <cstring>
#include <deque>
#include <filesystem>
#include <functional>
#include <list>
#include <map>
#include <memory>
#include <mutex>
#include <numeric>
#include <optional>
#include <random>
#include <ranges>
#include <set>
#include <span>
#include <string>
#include <thread>
#include <unordered_map>
#include <unordered_set>
#include <variant>
#include <vector>

// Nobody calls this: what it instantiates is compiled once here, instead of in every file.
inline bool InstantiateCommonTemplates(std::string text, std::vector<std::unique_ptr<int>>& owned, std::function<void()> call) {
    std::string_view view = text;
    const char* letters = view.data();
    uint32_t count = 0, other = 0;
    bool found = view.starts_with(view) && view.ends_with(view) && view.find(view) == 0 && view == view && (view <=> view) == 0;
    std::swap(letters, letters), std::swap(count, other), std::swap(found, found);
    text = std::string(view) + text;
    owned.push_back(std::make_unique<int>());
    call = std::function<void()>(call);
    return std::span<const std::unique_ptr<int>>(owned).empty() && std::make_shared<bool>(found) && std::optional<uint32_t>(count);
}
