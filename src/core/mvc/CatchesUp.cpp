/*
 * Has each open screen that is a CatchesUp ask again, in a protected call of its own; other
 * screens are passed over.
 */
#include "core/mvc/CatchesUp.h"

#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "core/mvc/BaseView.h"
#include "platform/ProtectedCall.h"

namespace corvanth {

void catchUpOpenScreens() {
    for (const ScreenRow& row : UI_LIST())
        if (auto* screen = dynamic_cast<CatchesUp*>(Game->UI.getOpenUI(row.name)))
            nx::protectedCall([screen] { screen->catchUp(); });
}

}  // namespace corvanth
