// Research for the rest of the game: its screens and its requests.
#pragma once

#include "core/mvc/BaseController.h"
#include "package/land/science/model/ScienceModel.h"

namespace corvanth {

class ScienceController : public ControllerOf<ScienceModel> {
public:
    // Screens, for a city that has an academy
    void openScienceView();
    void closeScienceView();
    void openScienceInfoView(int tree);
    void closeScienceInfoView();
    void openScienceUpLevel(int science);
    void closeScienceUplevel();
    void openScienceSpeedup(int science);
    void openScienceLevInfo(int science);
    void openScienceUpLevelOrSpeedup(int science);

    void reqResearchScience(int science);
    void reqCoinScience(int science);

    // Answers, which the city's controller hands on
    void onSCScienceData(const std::vector<pt_science_data>& sciences) { getModel().parseScienceServerData(sciences); }
    void onSCResearchScience() { getModel().parseScienceResult(); }
};

}  // namespace corvanth
