// A screen that shows what the server sends only when it is asked. The game is back from a lost connection and the
// screen still shows: the answer may have gone with the line, or be an old one by now.
//
//     class KingRankView : public FullScreenViewMaster, public CatchesUp {
//         void catchUp() override { ctrl<RankController>().reqRankPanel(); }
#pragma once

namespace corvanth {

class CatchesUp {
public:
    virtual void catchUp() = 0;

protected:
    ~CatchesUp() = default;
};

void catchUpOpenScreens();

}  // namespace corvanth
