/*
 * Drives the scenarios, stages and bars of a tree from properties set by hand, without a data
 * model or production handler. OnStart shows CurrentLevel at rest, and each Simulate method then
 * plays one situation on the stage that stands there. ShowStage swaps the stage object, and
 * RunStageTransition moves CurrentLevel on to TargetLevel. The methods share that one stage and do
 * not guard against each other, so await one before starting the next.
 */
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.Expedition.TreeOfLife.Popup;

/// <summary>Replays what a tree can look like, for whoever draws one. It knows no event and no player, only the values set here.</summary>
/// <param name="stagesHolder">Where the tree stands.</param>
public sealed class TreeOfLifeStateSimulator(SceneObject stagesHolder, TreeOfLifeStagesLibrary stagesLibrary) : Component
{
    private Container _container = null!;
    /// <summary>
    /// The stage that stands in the holder; ShowStage destroys it when it puts up another.
    /// </summary>
    private TreeOfLifeStageAssetView? _currentStageInstance;

    public ScenarioBase? Level0OutScenario { get; init; }

    /// <summary>The sheet around a seed.</summary>
    public ScenarioBase? Level0EventInactiveScenario { get; init; }

    /// <summary>The sheet around a tree.</summary>
    public ScenarioBase? PopupShowScenario { get; init; }

    public ScenarioBase? CollectDisabledScenario { get; init; }

    public ScenarioBase? CollectEnabledScenario { get; init; }

    public ScenarioBase? CollectFullScenario { get; init; }

    public ScenarioBase? MaxLevelUpgradeScenario { get; init; }

    public ScenarioBase? AccumulationScenario { get; init; }

    public ScenarioBase? LevelUpgradeScenario { get; init; }

    public required Label BarLevelText { get; init; }

    public LocalizedText? LevelCounterLocalizedText { get; init; }

    public required GenericFloatProgressBar AccumulationFloatBar { get; init; }

    public required GenericTextProgressBar AccumulationTextBar { get; init; }

    public int CurrentEc { get; set; }

    /// <summary>
    /// Both the end of the simulated fill and the upper bound of the bars.
    /// </summary>
    public int TargetEc { get; set; } = 100;

    public Func<TreeOfLifeProgressiveRewardIndicationView>? ProgressiveRewardIndicationTemplate { get; init; }

    public SceneObject? ProgressiveRewardIndicationContainer { get; init; }

    public int CurrentLevel { get; set; }

    /// <summary>
    /// Simulate_UpgradeLevel does not move it on, so set it again before the next upgrade;
    /// Simulate_Level0_Out sets it to 1.
    /// </summary>
    public int TargetLevel { get; set; } = 1;

    /// <summary>In seconds.</summary>
    public float BarFillDuration { get; set; } = 1.5f;

    /// <summary>
    /// Throws before the first ShowStage, so a simulation started too early fails here with a clear
    /// message.
    /// </summary>
    private TreeOfLifeStageAssetView CurrentStage => _currentStageInstance ?? throw new InvalidOperationException("No stage is shown");

    [Inject]
    public void Construct(Container container) => _container = container;

    public async Task InitIdleStateAsync()
    {
        ShowStage(CurrentLevel);
        SetTexts(CurrentLevel);
        // Level 0 gets the sheet around a seed, any other level the sheet around a tree.
        await (CurrentLevel != 0 ? PopupShowScenario : Level0EventInactiveScenario).ExecuteCommandsSafe();
        await CurrentStage.RunGeneratingStateScenario();
        // The bars are set last, after both scenarios have ended.
        SetBars(CurrentEc);
    }

    /// <summary>
    /// Always goes back to the seed, whatever CurrentLevel was.
    /// </summary>
    public async Task Simulate_Level0_Idle()
    {
        BeginWithSeed();
        await Level0EventInactiveScenario.ExecuteCommandsSafe();
        await CurrentStage.RunGeneratingStateScenario();
    }

    public async Task Simulate_Level0_Out()
    {
        BeginWithSeed();
        TargetLevel = 1;
        // Not awaited: it plays beside the transition, and the method goes on when the transition
        // ends.
        Level0OutScenario.ExecuteSafe();
        await RunStageTransition();
        SetTexts(CurrentLevel);
    }

    /// <summary>
    /// Plays the order of a real upgrade: watering, filling, change of stage, reward indication.
    /// CurrentLevel and TargetLevel must both be stages of the library.
    /// </summary>
    public async Task Simulate_UpgradeLevel()
    {
        SetTexts(CurrentLevel);
        await AccumulationScenario.ExecuteCommandsSafe();
        await LerpProgressBar(CurrentEc, TargetEc);
        // The texts already name the new level while the old stage is still leaving.
        SetTexts(TargetLevel);
        // Levels count from 0, so with 4 stages a TargetLevel of 3 is the last.
        var isLast = stagesLibrary.StageCount == TargetLevel + 1;
        await Task.WhenAll((isLast ? MaxLevelUpgradeScenario : LevelUpgradeScenario).ExecuteCommandsSafe(), RunStageTransition());
        // Puts the bars back to the value the fill began with; at the last stage they stay at
        // TargetEc.
        if (!isLast)
            SetBars(CurrentEc);
        await ShowAndHideProgressiveRewardIndication();
    }

    public async Task Simulate_MainButton_Empty()
    {
        // The tree changes first and the button after it; Simulate_MainButton_Full starts both
        // together.
        await CurrentStage.RunGeneratingStateScenario();
        await CollectDisabledScenario.ExecuteCommandsSafe();
    }

    public async Task Simulate_MainButton_HasRewards()
    {
        await CurrentStage.RunGeneratingStateScenario();
        await CollectEnabledScenario.ExecuteCommandsSafe();
    }

    public Task Simulate_MainButton_Full() => Task.WhenAll(CollectFullScenario.ExecuteCommandsSafe(), CurrentStage.RunGeneratorFullStateScenario());

    /// <summary>
    /// Not awaited, so the first stage may still be settling when OnStart returns.
    /// </summary>
    protected override void OnStart() => InitIdleStateAsync().Forget(TreeOfLifeConst.ErrorTag);

    private void BeginWithSeed()
    {
        CurrentLevel = 0;
        ShowStage(0);
        SetTexts(0);
    }

    private void SetTexts(int level)
    {
        // The bar names the level it leads to and the counter the present one: level 2 gives 3 and
        // Level 2.
        BarLevelText.Text = $"{level + 1}";
        LevelCounterLocalizedText?.SetNonLocalizedText($"Level {level}");
    }

    private void SetBars(float progress)
    {
        AccumulationFloatBar.SetProgress(progress, 0, TargetEc);
        AccumulationTextBar.SetProgress(progress, 0, TargetEc);
    }

    private void ShowStage(int level)
    {
        // Looked up before the old stage is destroyed, so a level the library lacks throws and
        // leaves the present tree standing.
        var template = stagesLibrary.GetStage(level) ?? throw new InvalidOperationException($"The library has no stage {level}");
        _currentStageInstance?.Owner.Destroy();
        _currentStageInstance = Clone(template, stagesHolder).Get<TreeOfLifeStageAssetView>();
    }

    private SceneObject Clone(SceneTemplate template, SceneObject parent)
    {
        var clone = template.Create();
        // Injected before it joins the parent, as its components need their dependencies when they
        // enter the scene.
        _container.InjectTree(clone);
        parent.Add(clone);
        return clone;
    }

    private async Task RunStageTransition()
    {
        // Taken from the old stage; after ShowStage the same property gives the new one, whose own
        // index picks the effect.
        await CurrentStage.RunOutScenario();
        ShowStage(TargetLevel);
        // Moved on as soon as the new stage stands, so callers read the new level after the wait.
        CurrentLevel = TargetLevel;
        CurrentStage.InstantiateEffect(stagesLibrary.GetEffectByIndex(CurrentStage.ResourceGeneratorEffectIndex));
        await CurrentStage.RunInScenario();
    }

    /// <summary>
    /// Hands each value between the two to SetBars over BarFillDuration seconds; the wait is tied
    /// to DestroyToken.
    /// </summary>
    private Task LerpProgressBar(float from, float to) => Tween.To(from, to, BarFillDuration, SetBars).Of(Owner).Completion(DestroyToken);

    /// <summary>
    /// Without a template there is nothing to show. Otherwise a new indication is made for this one
    /// run and destroyed after Hide.
    /// </summary>
    private async Task ShowAndHideProgressiveRewardIndication()
    {
        if (ProgressiveRewardIndicationTemplate == null)
            return;
        var indication = ProgressiveRewardIndicationTemplate();
        _container.InjectTree(indication.Owner);
        (ProgressiveRewardIndicationContainer ?? Owner).Add(indication.Owner);
        await indication.Show();
        await indication.Hide();
        indication.Owner.Destroy();
    }
}
