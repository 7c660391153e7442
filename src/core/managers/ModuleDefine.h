// A feature's row in the registry, which core/FeatureRegistry.h collects from the Feature.cpp files.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/base/OfferedClass.h"

namespace corvanth {

class BaseController;
class BaseModel;

using ModuleID = int;
inline constexpr ModuleID SKELETON = 1;  // is only there to be copied, and never loaded

// What a feature says of its controller.
struct ModuleOptions {
    ModuleID id = 0;                           // they start in this order; without one, after all that have one
    std::vector<std::string_view> protocol{};  // message modules that it answers for
};

struct ModuleData : ModuleOptions {
    std::string dic;                      // folder under package/, with dots
    const OfferedClass* ctrl = nullptr;   // class of the controller
    const OfferedClass* model = nullptr;  // class of the model, if it has one
    std::unique_ptr<BaseController> (*makeController)() = nullptr;
    std::unique_ptr<BaseModel> (*makeModel)() = nullptr;
    void (*renewModel)(BaseModel&) = nullptr;  // none for a model of the device

    std::string getControllerPath() const { return "package." + dic + "." + std::string(ctrl->name); }
    std::string getModelPath() const {  // "" without a model
        return model ? "package." + dic + ".model." + std::string(model->name) : "";
    }
};

}  // namespace corvanth
