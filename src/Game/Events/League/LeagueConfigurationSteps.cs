using Oravine.Game.Base.Configuration.Sections;
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.League;

internal sealed class LeagueConfigurationSteps : IConfigurationSteps
{
    private const string LoopingKey = "QiroMasterLoopingLevelOrderGroup";

    private static IEnumerable<int> GroupNumbers => Enumerable.Range(1, 10);

    public void AddKeys(KeySteps keys)
    {
        keys.Add(5, "QiroMasterLevelOrderGroup", values => QiroMasterLevelOrderGroupsData.Initialize(
            [.. GroupNumbers.Select(number => values[GroupKey(number)])], values[LoopingKey]));
        keys.Flag(40, "QiroMasterRemovalRoomCompleteEnabled", value => GameSettingsData.RemoveRoomConditionFromQiroMasters = value);
        keys.Document(54, "QiroMasterConfigDataModel", QiroMasterConfigData.GetInitialModel, QiroMasterConfigData.InitializeConfig);
        keys.Document(55, "QiroMasterRewardConfigDataModel", QiroMasterRewardConfigData.GetInitialModel, QiroMasterRewardConfigData.InitializeConfig);
        keys.Document(59, "QiroMasterEconomyDataModel", QiroMasterEconomyData.GetInitialModel, QiroMasterEconomyData.InitializeConfig);
        keys.Flag(64, "IsCrownMultiplierActive", value => GameSettingsData.IsCrownMultiplierActive = value);
        keys.Document(
            78, "QiroMasterIntroductionConfigData", QiroMasterIntroductionConfigData.GetInitialModel, QiroMasterIntroductionConfigData.InitializeConfig);
        foreach (var number in GroupNumbers)
            keys.BuiltIn(GroupKey(number), () => QiroMasterLevelOrderGroupsData.GetInitialModelStringOfLevelOrder(number));
        keys.BuiltIn(LoopingKey, QiroMasterLevelOrderGroupsData.GetInitialModelStringOfLoopingLevelOrder);
    }

    public void AddResolved(SectionSteps sections)
    {
        sections.Whole<QiroMasterEconomyDataModel>(4, "QiroMasterEconomyDataModel", QiroMasterEconomyData.InitializeConfig);
        sections.Whole<QiroMasterConfigDataModel>(10, "QiroMasterConfigDataModel", QiroMasterConfigData.InitializeConfig);
        sections.Whole<QiroMasterIntroductionConfigDataModel>(13, "QiroMasterIntroductionConfigData", QiroMasterIntroductionConfigData.InitializeConfig);
        sections.Required<QiroMasterRemovalRoomCompleteEnabled>(15, "gameplayConfig_featureToggles_qiroMaster_removalRoomComplete",
            section => GameSettingsData.RemoveRoomConditionFromQiroMasters = section.Enabled);
        sections.Add(18, "QiroMasterLevelOrderGroup", config => QiroMasterLevelOrderGroupsData.Initialize(
            UpdateResolvedRuntimeDataCommand.GetQiroMasterLevelOrderGroups(config), config.QiroMasterLoopingLevelOrderGroup ?? []));
        sections.Whole<QiroMasterRewardConfigDataModel>(36, "QiroMasterRewardConfigDataModel", QiroMasterRewardConfigData.InitializeConfig);
        sections.Required<RootFieldsEventsQiroMasters>(
            37, "events_qiroMasters", section => GameSettingsData.IsCrownMultiplierActive = section.IsCrownMultiplierActive);
    }

    private static string GroupKey(int number) => $"QiroMasterLevelOrderGroup_{number}";
}
