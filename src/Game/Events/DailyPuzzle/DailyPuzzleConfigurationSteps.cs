/*
 * Ties sections of the configuration to the static data classes of the daily puzzle: keyed values,
 * settings for admins only and resolved sections. Each method only registers steps, and the values
 * are set later, when those steps run.
 */
using Oravine.Game.Base.Configuration.Sections;
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.DailyPuzzle;

internal sealed class DailyPuzzleConfigurationSteps : IConfigurationSteps
{
    public void AddKeys(KeySteps keys)
    {
        keys.Document(13, "NewMonthlyQuests", () => InitialModels.Text("Quests/MonthlyQuest"), text => SetQuests(BaseData.Parse<MonthlyQuestModel>(text)));
        keys.Number(15, "DailyQuestUnlockAfter", value => QuestData.DailyQuestUnlockAfter = value);
        keys.Document(46, "DailyDataModelConfig", QuestData.GetInitialModel, QuestData.InitializeConfig);
        // The value is ignored: once this step runs the flag is true, whatever was written, and no
        // step here takes it back.
        keys.Add(52, "IsBlueHeart", _ => BlueHeartsSystemData.IsBlueHeart = true);
    }

    public void AddAdminOnly(SectionSteps sections) =>
        sections.WhenPresent<DailyPuzzleSettings>(11, "dailyPuzzleSettings", ApplySettings);

    public void AddResolved(SectionSteps sections)
    {
        sections.Whole<MonthlyQuestModel>(17, "NewMonthlyQuests", SetQuests);
        sections.Whole<DailyDataModelConfig>(33, "DailyDataModelConfig", QuestData.InitializeConfig);
        sections.Required<RootFieldsDailyPuzzle>(34, "dailyPuzzle", section => QuestData.DailyQuestUnlockAfter = section.DailyQuestUnlockAfter);
        // The same section as in step 17 with the same setter, so whichever runs later decides the
        // quests.
        sections.Whole<MonthlyQuestModel>(35, "NewMonthlyQuests", SetQuests);
    }

    private static void SetQuests(MonthlyQuestModel quests) => QuestData.NewMonthlyQuests = quests;

    private static void ApplySettings(DailyPuzzleSettings settings)
    {
        // One section feeds both classes, so a change to its model touches both.
        BlueHeartsSystemData.InitializeSettingConfig(settings);
        DailyPuzzleFtueData.InitializeSettingConfig(settings);
    }
}
