// The hero tables arranged for looking up, and the rules that follow from them. The game shows heroes by these rules,
// and its server grows them.
#pragma once

#include <cstdint>
#include <map>
#include <utility>
#include <vector>

#include "config/defines/HeroDefine.h"

namespace corvanth {

class ConfigManager;
struct AppointRow;
struct HeroChipRow;
struct HeroLevelRow;
struct HeroRow;
struct HeroSkillLevelRow;
struct ItemRow;
struct SkillAttr;
struct SkillParameter;

// What a skill gives, held in millionths so that 0.29 stays 0.29 when it is cut.
class SkillValue {
public:
    SkillValue(double base, double perLevel, int level, int factor = 1);
    static SkillValue of(const SkillAttr& attr, int level, int mainAttribute);
    static SkillValue of(const SkillParameter& parameter, int level, int mainAttribute);

    double exact() const { return static_cast<double>(_millionths) / ONE; }
    std::int64_t roundedDown() const { return _millionths / ONE; }
    std::int64_t roundedUp() const { return (_millionths + ONE - 1) / ONE; }

private:
    static constexpr std::int64_t ONE = 1'000'000;
    std::int64_t _millionths;
};

class HeroTables {
public:
    explicit HeroTables(const ConfigManager& config);  // which has to live as long

    // Nothing where the tables have no row.
    const HeroChipRow* getRank(int quality, int rank) const;
    const HeroLevelRow* getLevel(int quality, int level) const;
    const HeroSkillLevelRow* getSkillLevel(int quality, int level) const;

    static HeroAttributes baseAttributes(const HeroRow& hero);
    HeroAttributes attributesAt(const HeroRow& hero, int level, int rank) const;
    HeroAttributes maxAttributes(const HeroRow& hero, int star) const;  // at the star's last step and level
    static int slotOpenLevel(const HeroRow& hero, int slot);

    // Items of ITEM_TYPE::OTHN by their sort.
    std::vector<const ItemRow*> getItems(int subType) const;

    // By RecruitDefine::RECRUIT_TYPE; 0 for a kind without.
    static int ticketOf(const ConfigManager& config, int recruitType);
    static int freeDrawsOf(const ConfigManager& config, int recruitType);

    static const AppointRow* postOf(const ConfigManager& config, int buildingType);  // nothing for a type without
    // The building whose level opens the posts of this type: the water wheel has no levels of its own.
    static int postLevelType(int buildingType);
    // Ten-thousandths of a percent for each point of a posted hero's attribute.
    static int postRate(const ConfigManager& config, int buildingType);
    static int postRateParam(int buildingType);

private:
    template <class Row>
    using ByQuality = std::map<std::pair<int, int>, const Row*>;

    const ConfigManager& _config;
    ByQuality<HeroChipRow> _ranks;
    ByQuality<HeroLevelRow> _levels;
    ByQuality<HeroSkillLevelRow> _skillLevels;
};

}  // namespace corvanth
