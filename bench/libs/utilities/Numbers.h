#pragma once

#include <benchmark/benchmark.h>
#include <vector>

// One measurement for every kind of number; Decimal128.gcc.cpp needs another compiler than the rest.

struct Number {
    long long Coefficient;
    int Places;
};

/// Operands as a battle has them: stats, rates and the constants of the damage formula.
inline constexpr Number kOperands[][2] {{{12873, 0}, {135, 2}},     {{1737855, 2}, {3000, 0}},   {{25, 2}, {75, 3}},
                                        {{52135650, 0}, {4211, 0}}, {{105, 2}, {9731256, 7}},    {{845000, 0}, {3, 1}},
                                        {{15, 1}, {15, 1}},         {{123808121586, 7}, {12, 1}}};

template <class T, class F>
void Measure(benchmark::State& state, T (*make)(Number), F run) {
    std::vector<std::pair<T, T>> pairs;
    for (auto& [a, b] : kOperands) pairs.emplace_back(make(a), make(b));
    for (auto _ : state) {
        for (auto& [a, b] : pairs) {
            auto result = run(a, b);
            benchmark::DoNotOptimize(result);
        }
    }
    state.SetItemsProcessed(state.iterations() * static_cast<int64_t>(pairs.size()));
}

#define MEASURE(name, type, op)                                                          \
    static void name##_##type(benchmark::State& state) {                                 \
        Measure<type>(state, Make, [](const auto& a, const auto& b) { return a op b; }); \
    }                                                                                    \
    BENCHMARK(name##_##type);

/// The steps of a hit: their numbers are longer than the operands above.
#define MEASURE_HIT(type)                                                                                          \
    static void Hit_##type(benchmark::State& state) {                                                              \
        type attack = Make({12873, 0}), rate = Make({135, 2}), scale = Make({3000, 0}), defence = Make({4211, 0}); \
        type spread = Make({10234567, 7}), element = Make({125, 2});                                               \
        for (auto _ : state) {                                                                                     \
            benchmark::DoNotOptimize(attack);                                                                      \
            type damage = attack * rate * scale / defence * spread * element;                                      \
            benchmark::DoNotOptimize(damage);                                                                      \
        }                                                                                                          \
    }                                                                                                              \
    BENCHMARK(Hit_##type);

#define MEASURE_ALL(type)      \
    MEASURE_HIT(type)          \
    MEASURE(Add, type, +)      \
    MEASURE(Multiply, type, *) \
    MEASURE(Divide, type, /)   \
    MEASURE(Compare, type, <)
