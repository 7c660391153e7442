// The codec on the two biggest answers of a login. Where Protocol Buffers are installed (tools/install-packages
// benches), they carry the same data in the same run.
#include <benchmark/benchmark.h>

#include "protocol/Codec.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/WorldProtocol.h"
#if __has_include("bench/protocol/yardstick.pb.h")
#include "bench/protocol/yardstick.pb.h"
#endif

namespace corvanth {
namespace {

// Fixed, not read from a clock, so that each run encodes the same numbers. The moments in both
// answers are offsets from it.
constexpr int NOW = 1790000000;

SC_BUILD_DATA buildings() {
    SC_BUILD_DATA data{.type = 1, .sum_detail = {{1001, 250000}, {1002, 180000}, {1003, 90000}}};
    for (int land = 1; land <= 46; ++land) {
        // Types go round in 26 and levels in 20: land 46 gets type 1 + 20 = 21 and level 5 + 6 =
        // 11.
        pt_build_info build{.id = land, .type = 1 + land % 26, .lvl = 5 + land % 20};
        // Lands 15, 30 and 45 are at work. left_time is a moment, not a duration: start_time +
        // need_time = NOW - 600 + 7200 = NOW + 6600. free_time lies 300 seconds before it.
        if (land % 15 == 0) {
            build.state = 2;
            build.start_time = NOW - 600;
            build.need_time = 7200;
            build.left_time = NOW + 6600;
            build.free_time = NOW + 6300;
        }
        // Three to five attributes, so the nested lists differ in length. Land 2 gets five, with
        // types 1001, 1008, 1015, 1022, 1029 and values from 2600 to 13000.
        for (int key = 0; key < 3 + land % 3; ++key) build.detail.push_back({1001 + key * 7, land * 1300 * (key + 1)});
        data.build_list.push_back(std::move(build));
    }
    return data;
}

SC_WORLD_MAP_INFO worldMap() {
    SC_WORLD_MAP_INFO map;
    for (int i = 0; i < 300; ++i) {
        // The tiles fill a block 20 wide and 15 high. x stays below 381, so no two ids are equal:
        // the first is 381 * 200 + 150 + 1 = 76351, the last 381 * 214 + 169 + 1 = 81704.
        const int x = 150 + i % 20, y = 200 + i / 20, id = 381 * y + x + 1;
        if (i % 6 == 0) {
            // One tile in six is a city, 50 in all. Where i is a multiple of 5, guild id and title
            // are empty together: i = 30 has no guild, i = 6 has 281474976000006.
            map.map_player_main_list.push_back({.id = id,
                                                .x = x,
                                                .y = y,
                                                .owner_id = Id64{281474976710656 + i},
                                                .owner_name = "常山赵子龙" + std::to_string(i),
                                                .level = 1 + i % 30,
                                                .dress = i % 4,
                                                .guild_id = Id64{i % 5 ? 281474976000000 + i % 7 : 0},
                                                .guild_title = i % 5 ? "蜀汉" : "",
                                                .flag_name = "赵",
                                                .buffs = {{.id = 1001, .end_time = NOW + i * 60}}});
        } else if (i % 2 == 0) {
            // The 100 even i that are no multiple of 6 become resources. Those divisible by 10
            // have an owner: 10, 20, 40, 50 and so on, 20 in all.
            const bool gathered = i % 10 == 0;
            map.map_resources_list.push_back({.id = id,
                                              .x = x,
                                              .y = y,
                                              .sub_type = 1 + i % 5,
                                              .level = 1 + i % 7,
                                              .owner_id = Id64{gathered ? 281474976710656 + i : 0},
                                              .guild_id = Id64{gathered ? 281474976000000 + i % 7 : 0},
                                              .guild_title = gathered ? "蜀汉" : ""});
        } else {
            // Every odd i, so half of the 300 tiles. state keeps its default.
            map.map_monster_list.push_back({.id = id, .x = x, .y = y, .tid = 10001 + i % 30});
        }
    }
    return map;
}

template <class M>
void thereAndBack(benchmark::State& state, const M& message) {
    // Lives across the rounds, so its memory is used again. got is made anew in each round, and
    // its construction and destruction are measured with the codec.
    std::string bytes;
    for (auto _ : state) {
        bytes.clear();
        encode(message, bytes);
        M got;
        decode(bytes, got);
        // Without this the compiler could drop work whose result nobody reads.
        benchmark::DoNotOptimize(got);
    }
    // Every round encodes the same message, so the size after the last one holds for all.
    state.counters["bytes"] = static_cast<double>(bytes.size());
}

// The macro puts buildings() into the benchmark's call, before the loop begins, so making the data
// is not timed.
BENCHMARK_CAPTURE(thereAndBack, buildings, buildings());
BENCHMARK_CAPTURE(thereAndBack, worldMap, worldMap());

#if __has_include("bench/protocol/yardstick.pb.h")

// Copies what buildings() returns instead of making data of its own, so both codecs carry the same
// values.
yardstick::BuildData protobufBuildings() {
    const SC_BUILD_DATA data = buildings();
    yardstick::BuildData out;
    // Serves two lists, the sums and the details of each building. Add() makes the element inside
    // the list, which goes on owning it.
    const auto copy = [](const std::vector<pt_attr>& from, auto* to) {
        for (const pt_attr& attr : from) {
            auto* added = to->Add();
            added->set_type(attr.type);
            added->set_value(attr.value);
        }
    };
    out.set_type(data.type);
    copy(data.sum_detail, out.mutable_sum_detail());
    for (const pt_build_info& build : data.build_list) {
        auto* added = out.add_build_list();
        added->set_id(build.id);
        added->set_type(build.type);
        added->set_lvl(build.lvl);
        added->set_state(build.state);
        added->set_is_get(build.is_get);
        added->set_start_time(build.start_time);
        added->set_need_time(build.need_time);
        added->set_left_time(build.left_time);
        added->set_free_time(build.free_time);
        copy(build.detail, added->mutable_detail());
        added->set_is_help(build.is_help);
    }
    return out;
}

yardstick::WorldMapInfo protobufWorldMap() {
    const SC_WORLD_MAP_INFO map = worldMap();
    yardstick::WorldMapInfo out;
    for (const pt_map_player_main_info& city : map.map_player_main_list) {
        auto* added = out.add_map_player_main_list();
        added->set_id(city.id);
        added->set_x(city.x);
        added->set_y(city.y);
        // Id64 is a struct on this side and a plain number on the other, so its value is taken
        // out.
        added->set_owner_id(city.owner_id.value);
        added->set_owner_name(city.owner_name);
        added->set_level(city.level);
        added->set_dress(city.dress);
        added->set_guild_id(city.guild_id.value);
        added->set_guild_title(city.guild_title);
        added->set_flag_name(city.flag_name);
        added->set_special_sign(city.special_sign);
        for (const pt_map_buff_data& buff : city.buffs) {
            auto* addedBuff = added->add_buffs();
            addedBuff->set_id(buff.id);
            addedBuff->set_end_time(buff.end_time);
        }
    }
    for (const pt_map_resources_info& resource : map.map_resources_list) {
        auto* added = out.add_map_resources_list();
        added->set_id(resource.id);
        added->set_x(resource.x);
        added->set_y(resource.y);
        added->set_sub_type(resource.sub_type);
        added->set_level(resource.level);
        added->set_owner_id(resource.owner_id.value);
        added->set_guild_id(resource.guild_id.value);
        added->set_guild_title(resource.guild_title);
    }
    for (const pt_map_monster_info& monster : map.map_monster_list) {
        auto* added = out.add_map_monster_list();
        added->set_id(monster.id);
        added->set_x(monster.x);
        added->set_y(monster.y);
        added->set_tid(monster.tid);
        added->set_state(monster.state);
    }
    return out;
}

// Does the same work in its loop as thereAndBack, so that the times compare. SerializeToString
// empties the string itself, hence no clear().
template <class M>
void protobufThereAndBack(benchmark::State& state, const M& message) {
    std::string bytes;
    for (auto _ : state) {
        message.SerializeToString(&bytes);
        M got;
        got.ParseFromString(bytes);
        benchmark::DoNotOptimize(got);
    }
    state.counters["bytes"] = static_cast<double>(bytes.size());
}

BENCHMARK_CAPTURE(protobufThereAndBack, buildings, protobufBuildings());
BENCHMARK_CAPTURE(protobufThereAndBack, worldMap, protobufWorldMap());

#endif

}  // namespace
}  // namespace corvanth
