// The loading screen in its forms: a progress bar, a picture, or clouds that part.
#pragma once

#include <memory>
#include <vector>

#include "core/mvc/BaseView.h"
#include "package/common/loading/model/LoadingDefine.h"

namespace corvanth {

class LoadingView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/loading.ui";
    void active(LoadingType type);
    void deactive() override;

    void setProgress(std::size_t done, std::size_t all);
    void partClouds();

protected:
    void initUI() override;
    void onUpdate(float seconds) override;

private:
    void playWay(float seconds);
    void closeClouds();
    void setLockScreen(bool lock);

    std::vector<std::shared_ptr<nx::Widget>> _clouds;
};

}  // namespace corvanth
