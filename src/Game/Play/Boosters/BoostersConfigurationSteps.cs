using Oravine.Game.Base.Configuration.Sections;
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Boosters;

internal sealed class BoostersConfigurationSteps : IConfigurationSteps
{
    public void AddKeys(KeySteps keys)
    {
        keys.Document(19, "BoosterConfigModel", BoosterData.GetInitialModel, BoosterData.InitializeConfig);
        keys.Flag(30, "IsSuperUndo", value => GameSettingsData.IsSuperUndo = value);
        keys.Flag(36, "SuperUndoCustomSelectionMode", value => GameSettingsData.SuperUndoCustomSelectionMode = value);
        keys.Flag(38, "IsBoosterAlarms", value => GameSettingsData.IsBoosterAlarms = value);
        keys.Flag(41, "IsBoosterTutorialOpen", value => TutorialData.IsBoosterTutorialOpen = value);
        keys.Document(47, "LockedBoosterConfigDataModel", LockedBoosterConfigData.GetInitialModel, LockedBoosterConfigData.InitializeConfig);
    }

    public void AddResolved(SectionSteps sections)
    {
        sections.Whole<BoosterConfigModel>(8, "BoosterConfigModel", BoosterData.InitializeConfig);
        sections.Required<RootFieldsBoostersInLevel>(9, "boosters_inLevel", section => GameSettingsData.IsSuperUndo = section.IsSuperUndo);
    }
}
