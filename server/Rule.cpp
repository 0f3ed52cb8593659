#include "server/Rule.h"

namespace server {

namespace {

std::unordered_map<const TypeInfo*, Rule>& AllRules() {
    static std::unordered_map<const TypeInfo*, Rule> rules;
    return rules;
}

}  // namespace

Rules::Rules(std::initializer_list<Rule> rules) {
    for (const Rule& rule : rules) {
        if (!AllRules().emplace(rule.Request, rule).second) throw InvalidOperation(Text(rule.Request->Name) + " has two rules.");
    }
}

const Rule* Rules::Find(const TypeInfo& request) {
    auto found = AllRules().find(&request);
    return found == AllRules().end() ? nullptr : &found->second;
}

}  // namespace server
