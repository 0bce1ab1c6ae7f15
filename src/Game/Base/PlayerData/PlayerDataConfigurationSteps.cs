/*
 * Connects configuration values to the settings they change. AddKeys registers steps for single
 * named keys, AddResolved for typed sections, and the lambdas and methods given to them do the
 * work when a value is applied. The economy, the return to the lobby and the lotus correction can
 * arrive by both ways and end in the same method, so a change there affects both.
 */
using Oravine.Game.Base.Configuration.Sections;
using Oravine.Game.Base.Configuration.Steps;

namespace Oravine.Game.Base.PlayerData;

internal sealed class PlayerDataConfigurationSteps : IConfigurationSteps
{
    public void AddKeys(KeySteps keys)
    {
        keys.Number(1, "VibrationMode", SetVibrationMode);
        keys.Number(4, "ExtraTileCount", value => GameSettingsData.ExtraTileCount = value);
        keys.Flag(6, "IsRandomLevels", value => LevelOptionsData.IsRandomLevels = value);
        keys.Flag(7, "IsCameraZoom", value => GameSettingsData.IsCameraZoom = value);
        // The comma is the separator, so no message can contain one. Spaces around it stay part of
        // the messages.
        keys.Text(8, "CongratsMessages", text => GameSettingsData.CongratsMessages = text.Split(','));
        // The text is a bare list such as 3,5,8; the added brackets make it the array [3,5,8] that
        // Parse can read.
        keys.Text(9, "ThemeChangePeriodDynamic", text => GameSettingsData.ThemeChangePeriodDynamic = BaseData.Parse<int[]>($"[{text}]"));
        keys.Flag(10, "IsTimer", value => GameSettingsData.IsTimer = value);
        keys.Number(11, "LifeRefillDurationInSeconds", value => LifeSystemData.LifeRefillDurationInSeconds = value);
        keys.Number(12, "MaxLifeCount", value => LifeSystemData.MaxLifeCount = value);
        keys.Number(14, "FirstLimitlessLifeDurationAsSeconds", value => LifeSystemData.FirstLimitlessLifeDurationAsSeconds = value);
        keys.Flag(16, "IsLuckyTilesMerged", value => TestOptionsData.IsLuckyTilesMerged = value);
        keys.Number(18, "GoldPerLevel", value => GameSettingsData.GoldPerLevel = value);
        keys.Document(21, "BackToLobbyDataModelConfig", BackToLobbyData.GetInitialModel, BackToLobbyData.InitializeConfig);
        keys.Document(23, "LevelBasedEconomyDataModel", LevelBasedEconomyData.GetInitialModel, LevelBasedEconomyData.InitializeConfig);
        keys.Number(31, "SessionDifficultyReducerAsHours", value => GameSettingsData.SessionDifficultyReducerAsHours = value);
        keys.Number(35, "SecondDayFreeTicketAsSeconds", value => GameSettingsData.SecondDayFreeTicketAsSeconds = value);
        keys.Flag(39, "CleanGameDataAvailable", value => GameSettingsData.CleanGameDataAvailable = value);
        keys.Document(50, "RestartBugActiveConfigDataModel",
            LifeLossBugWhenRestartAndPlayOnConfigData.GetInitialModel, LifeLossBugWhenRestartAndPlayOnConfigData.InitializeConfig);
        // The value is discarded: whatever it says, this step sets IsLife to true.
        keys.Add(51, "IsLife", _ => LifeSystemData.IsLife = true);
        // Parse accepts "true" and "false" in any case and throws on anything else, such as "1" or
        // an empty text.
        keys.Text(79, "LotusCorrectionEnabled", text => SetLotusCorrection(bool.Parse(text)));
    }

    /// <summary>
    /// These numbers are separate from those in AddKeys: the economy model is 23 there and 5 here.
    /// </summary>
    public void AddResolved(SectionSteps sections)
    {
        sections.Whole<LevelBasedEconomyDataModel>(5, "LevelBasedEconomyDataModel", LevelBasedEconomyData.InitializeConfig);
        sections.Whole<BackToLobbyDataModelConfig>(7, "BackToLobbyDataModelConfig", BackToLobbyData.InitializeConfig);
        sections.Required<LotusCorrectionEnabled>(16, "gameplayConfig_featureToggles_lotusCorrection", section => SetLotusCorrection(section.Enabled));
        sections.Required<RootFieldsLives>(38, "gameplayConfig_lives", LifeSystemData.InitializeConfig);
    }

    private static void SetVibrationMode(int mode)
    {
        // The update takes no argument, so the mode has to be stored before it is called.
        VibrationData.VibrationMode = mode;
        VibrationData.UpdateVariablesForMode();
    }

    // Reaches the disk with the area's next save.
    private static void SetLotusCorrection(bool isEnabled) => GameSettingsData.Instance.model.lotusCorrectionEnabled = isEnabled;
}
