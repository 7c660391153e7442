/*
 * Places looping effects from their config rows and sends the travelling ones along their paths. A
 * trip is built beforehand as one sequence of actions, with its random shift and speeds already
 * drawn, and runs on the body. The last step of that sequence calls startMove again, so the
 * travelling goes on without any update per frame.
 */
#include "package/land/city/objects/scenery/SceneEffectSo.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "config/Effects.h"
#include "config/rows/FigureRows.h"
#include "core/SceneDefine.h"
#include "core/utils/MathUtil.h"
#include "package/land/city/view/CitySceneView.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

constexpr float SHORTEST_LEG = 0.1f;  // seconds

}  // namespace

// An order above 0 picks the front batch, any other the back one.
SceneEffectSo::SceneEffectSo(int effect, int order, CitySceneView& view)
    : CityBaseSo(view), _bodyRo(view.getBatchRo(effect, order > 0).createEffectRo()) {
    _bodyRo->setIsCanFlipX(true);
}

SceneEffectSo::SceneEffectSo(const CityEffectRow& row, CitySceneView& view) : SceneEffectSo(row.id, row.order, view) {
    _bodyRo->getNode()->setScale(static_cast<float>(row.scaleX), static_cast<float>(row.scaleY));
    _bodyRo->setRotation(static_cast<float>(row.rotate));
    _bodyRo->setPosition(static_cast<float>(row.x), static_cast<float>(row.y));
    _bodyRo->playAnimation(std::max(row.dir, 1), true);
}

SceneMoveEffectSo::SceneMoveEffectSo(const CityMoveEffectRow& row, int number, CitySceneView& view)
    : SceneEffectSo(row.id, row.order, view), _row(row) {
    for (const auto& [x, y] : row.pt_list) _ptList.emplace_back(x, y);
    auto scaleX = static_cast<float>(row.scaleX);
    int direction = std::max(row.dir, 1);
    if (row.id == Effects::CLOUD) {  // no two alike
        // Adds 0.6 to 2 to the width and then mirrors about half of the clouds: a scaleX of 1
        // becomes 1.6 to 3, or the same negative.
        scaleX += static_cast<float>(view.random(30, 100)) / 50;
        if (view.random(0, 1)) scaleX = -scaleX;
        direction = view.random(1, 4);
    }
    _bodyRo->getNode()->setScale(scaleX, static_cast<float>(row.scaleY));
    _bodyRo->setRotation(static_cast<float>(row.rotate));
    _bodyRo->playAnimation(direction, true);
    _bodyRo->setVisible(false);
    // With a bornInterval of 4 the first copy waits 4 seconds and the third 12; clouds do not
    // wait.
    startMove(row.id == Effects::CLOUD ? 0 : static_cast<float>(row.bornInterval * number));
}

nx::Vec2 SceneMoveEffectSo::randomPos() const {
    // The random range needs its lower bound first, so a negative posRand is turned round.
    const int reach = std::abs(_row.posRand);
    return {_citySceneView.random(-reach, reach), _citySceneView.random(-reach, reach)};
}

// One way along the path. Its end begins the next.
void SceneMoveEffectSo::startMove(float delay) {
    using namespace SceneDefine::MoveEffectType;
    if (_ptList.empty()) return;
    // Drawn once per trip and added to each point, so the path keeps its shape and directions.
    const nx::Vec2 shift = _bodyRo->getOffset() + randomPos();
    // Of five points a cloud may begin at index 1 to 3, which leaves it at least one leg to
    // travel.
    std::size_t start = 0;
    // Clouds are all over the sky from the first moment.
    if (_isFirst && _row.id == Effects::CLOUD && _ptList.size() > 2)
        start = static_cast<std::size_t>(_citySceneView.random(1, static_cast<int>(_ptList.size()) - 2));

    std::vector<nx::ActionRef> steps;
    if (delay > 0) steps.push_back(nx::DelayTime(delay));
    steps.push_back(nx::CallFunc([this, at = _ptList[start] + shift] {
        _bodyRo->getNode()->setPosition(at);
        _bodyRo->setVisible(true);
    }));
    for (std::size_t i = start + 1; i < _ptList.size(); ++i) {
        const nx::Vec2 from = _ptList[i - 1], to = _ptList[i];
        if (_row.hasDir == 1)
            steps.push_back(nx::CallFunc([this, way = MathUtil::getDirectionByPoint(from, to)] {
                if (way != DIRECTION_NIL) _bodyRo->playAnimation(way, true);
            }));
        else if (_row.needRotate == 1)
            steps.push_back(nx::CallFunc([this, angle = std::atan2(to.y - from.y, to.x - from.x)] {
                constexpr float DEGREES = 180 / std::numbers::pi_v<float>;
                _bodyRo->setRotation(static_cast<float>(_row.rotate) + angle * DEGREES + 90);
            }));
        const int vary = std::abs(_row.moveSpeedRand);
        // A moveSpeed of 50 with a moveSpeedRand of 10 gives 40 to 60, so 300 pixels take 5 to 7.5
        // seconds. The floor of 1 keeps the division below from zero and negative speeds.
        const double speed = std::max(_row.moveSpeed + _citySceneView.random(-vary, vary), 1.);
        steps.push_back(
            nx::MoveTo(std::max(static_cast<float>(MathUtil::distance(from, to) / speed), SHORTEST_LEG), to + shift));
        if (_row.moveType == GoStop) steps.push_back(nx::DelayTime(static_cast<float>(_row.interval)));
    }
    steps.push_back(nx::CallFunc([this] {
        _isFirst = false;
        // GoOver vanishes, waits and sets out from the first point again; the other types turn the
        // list round and go back at once.
        if (_row.moveType == GoOver) {
            _bodyRo->setVisible(false);
            return startMove(static_cast<float>(_row.interval));
        }
        std::reverse(_ptList.begin(), _ptList.end());
        startMove(0);
    }));
    _bodyRo->runAction(nx::SequenceOf(std::move(steps)));
}

}  // namespace corvanth
