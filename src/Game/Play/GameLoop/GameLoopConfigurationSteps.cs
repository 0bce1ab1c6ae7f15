using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Play.GameLoop;

internal sealed class GameLoopConfigurationSteps(IConfigDefaultsService configDefaults) : IConfigurationSteps
{
    public void AddKeys(KeySteps keys)
    {
        keys.Document(66, "InGameExperienceConfigDataModel", InGameExperienceConfigData.GetInitialModel, InGameExperienceConfigData.InitializeConfig);
        keys.Document(68, "LevelDifficultyConfigDataModel", LevelDifficultyConfigData.GetInitialModel, LevelDifficultyConfigData.InitializeConfig);
    }

    public void AddAdminOnly(SectionSteps sections) =>
        sections.Add(5, "improveLevelChest", config => ImprovedLevelChestConfigData.InitializeConfig(config, configDefaults));

    public void AddResolved(SectionSteps sections) =>
        sections.Whole<LevelDifficultyConfigDataModel>(6, "LevelDifficultyConfigDataModel", LevelDifficultyConfigData.InitializeConfig);
}
