/*
 * Plays a recorded growth of the tree step by step before the pop-up shows the stored state. Play
 * picks one of two sequences, the seed becoming a tree or the watering with its stage upgrades,
 * and then hands over to RenderIdle. The sequences share one cancellation token, which
 * StopAnimations cancels. Scenarios take no token when they are awaited as commands, so the code
 * checks it after such waits, before it touches the view again.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.Expedition.TreeOfLife.Popup;

/// <summary>How the pop-up plays what the watering cans have done. Until it is over, nothing can be collected and it stays open.</summary>
public sealed partial class TreeOfLifePopupView
{
    /// <summary>
    /// The pause between the finished growth and the page that opens by itself; a tap on the info
    /// button does not wait for it.
    /// </summary>
    private const double SecondsBeforeInfo = 1;

    private Container _container = null!;

    /// <summary>The seed while it waits.</summary>
    public ScenarioBase? Level0IdleScenario { get; init; }

    /// <summary>The seed as it becomes a tree.</summary>
    public ScenarioBase? Level0OutScenario { get; init; }

    /// <summary>The watering.</summary>
    public ScenarioBase? AccumulationScenario { get; init; }

    public ScenarioBase? LevelUpgradeScenario { get; init; }

    /// <summary>The way into the last stage.</summary>
    public ScenarioBase? MaxLevelUpgradeScenario { get; init; }

    /// <summary>Opens the page that explains the tree.</summary>
    public ScenarioBase? InfoScreenOpenScenario { get; init; }

    public Func<TreeOfLifeProgressiveRewardIndicationView>? ProgressiveRewardIndicationTemplate { get; init; }

    public SceneObject? ProgressiveRewardIndicationContainer { get; init; }

    [Inject]
    public void Construct(Container container) => _container = container;

    /// <summary>
    /// Needs Initialize to have set the data and the token source, and at least one step in the
    /// growth. While it runs, _isAnimating blocks the collect and close buttons.
    /// </summary>
    private async Task Play(TreeOfLifeGrantInfo growth)
    {
        _isAnimating = true;
        var token = _animationCts!.Token;
        // True only for an activation without an upgrade from a stage above 0. A growth of 0 to 1
        // plays the short seed sequence; one of 0 to 1 and 1 to 2 goes through the watering, where
        // PlayUpgrade handles the seed as its first step.
        var isPlanted = growth.HasActivation && !growth.Steps.Exists(step => step is { IsStageUpgrade: true, FromStage: > 0 });
        try
        {
            if (isPlanted)
                await Level0OutSequenceAsync(token);
            else
                await WCAccumulationSequenceAsync(growth, token);
            // The steps drew recorded values; this draws the stored ones, so both agree before the
            // buttons work again.
            RenderIdle();
            if (_data!.ShowInfoAfterActivation)
                await ShowInfoFirstTime(token);
        }
        catch (OperationCanceledException)
        {
            // The pop-up is closing.
        }
        finally
        {
            // Whatever has happened, the player can go on.
            _isAnimating = false;
            // A planted seed has reported this once already, and Unsubscribe reports it again, so
            // the callback must bear repeated calls.
            _data!.OnLevel0OutCompleted?.Invoke();
            _data.OnInfoAutoOpened?.Invoke();
        }

        if (!isPlanted && _data.ShowTooltipAfterAccumulation)
            ShowTooltip("auto_after_upgrade");
    }

    private async Task Level0OutSequenceAsync(CancellationToken token)
    {
        LevelHeader.Render(0);
        await LeaveSeed(0, 1, token);
        // Reported before the token is checked, so the call is made even if closing cut the
        // transition short. The tick below restarts only while the pop-up stays.
        _data!.OnLevel0OutCompleted?.Invoke();
        token.ThrowIfCancellationRequested();
        _handler.RestartTickFromNow();
    }

    private async Task WCAccumulationSequenceAsync(TreeOfLifeGrantInfo growth, CancellationToken token)
    {
        // The model may already hold the result of the growth, so the starting point is drawn from
        // the first step.
        RenderPreAnimationState(growth);
        await AccumulationScenario.ExecuteCommandsSafe();
        token.ThrowIfCancellationRequested();
        foreach (var step in growth.Steps)
        {
            // Each step fills the bar within one stage. A step without an upgrade ends here; the
            // others change the stage before the next fill begins.
            await WaterCansBar.PlayFillAsync(step.FromProgress, step.ToProgress, step.PointsPerStage, token);
            if (!step.IsStageUpgrade)
                continue;
            await PlayUpgrade(step, growth.InitialIsAtCap, token);
            await ShowProgressiveRewardAsync(token);
        }
    }

    /// <summary>Shows the tree as it was before the watering cans came.</summary>
    private void RenderPreAnimationState(TreeOfLifeGrantInfo growth)
    {
        // Relies on Initialize starting Play only when there are steps.
        var first = growth.Steps[0];
        if (ResolveStage(first.FromStage) is not { } entry)
            return;
        StageView.Render(first.FromStage, _data!.StagesLibrary, growth.InitialIsAtCap);
        RenderNumbers(first.FromStage, entry, first.FromProgress, growth.InitialIsAtCap);
    }

    /// <summary>
    /// From stage 0 the seed leaves and the tick restarts in every case; from a later stage it
    /// restarts only if the tree was full before the growth.
    /// </summary>
    private async Task PlayUpgrade(TreeOfLifeAccumulationStep step, bool wasAtCap, CancellationToken token)
    {
        if (step.FromStage == 0)
        {
            await LeaveSeed(step.FromStage, step.ToStage, token);
            token.ThrowIfCancellationRequested();
            LevelHeader.Render(step.ToStage);
            _handler.RestartTickFromNow();
            return;
        }

        (step.IsMaxLevelUpgrade ? MaxLevelUpgradeScenario : LevelUpgradeScenario).ExecuteSafe();
        // Only the transition is awaited; the upgrade scenario started above runs beside it.
        await StageView.PlayTransitionAsync(step.FromStage, step.ToStage, _data!.StagesLibrary, token);
        token.ThrowIfCancellationRequested();
        RenderUpgradedStage(step.ToStage);
        // A full tree has brought nothing; the player sees its first interval from the start.
        if (wasAtCap)
            _handler.RestartTickFromNow();
    }

    /// <summary>
    /// The transition has already put up the new stage, so only the numbers change. The bar starts
    /// again at 0.
    /// </summary>
    private void RenderUpgradedStage(int stage)
    {
        if (ResolveStage(stage) is { } entry)
            RenderNumbers(stage, entry, progress: 0, _handler.IsAtCap);
    }

    /// <summary>
    /// Runs both at once and ends with the longer one.
    /// </summary>
    private Task LeaveSeed(int fromStage, int toStage, CancellationToken token) =>
        Task.WhenAll(Level0OutScenario.ExecuteCommandsSafe(), StageView.PlayTransitionAsync(fromStage, toStage, _data!.StagesLibrary, token));

    private async Task ShowProgressiveRewardAsync(CancellationToken token)
    {
        if (ProgressiveRewardIndicationTemplate == null)
            return;
        // Each upgrade gets an indication of its own, added to the pop-up itself if no container
        // is set. The finally block removes it even when closing interrupts between Show and Hide.
        var indication = ProgressiveRewardIndicationTemplate();
        _container.InjectTree(indication.Owner);
        (ProgressiveRewardIndicationContainer ?? Owner).Add(indication.Owner);
        try
        {
            await indication.Show();
            token.ThrowIfCancellationRequested();
            await indication.Hide();
        }
        finally
        {
            indication.Owner.Destroy();
        }
    }

    private async Task ShowInfoFirstTime(CancellationToken token)
    {
        await Wait.Seconds(SecondsBeforeInfo, token);
        await OpenInfoScreenAsync("ftue");
    }

    private async Task OpenInfoScreenAsync(string impressionSource)
    {
        var token = _animationCts!.Token;
        await InfoScreenOpenScenario.ExecuteScenarioWithToken(token);
        // The signal tells that the page was reached, so a cancelled opening sends none.
        if (!token.IsCancellationRequested)
            SignalBus.Get<TreeInfoScreenOpenedSignal>().Invoke(new(impressionSource));
    }

    private void StopAnimations()
    {
        // The token goes first: a sequence that resumes because its scenario was stopped then
        // finds it cancelled and goes no further.
        if (_animationCts is { IsCancellationRequested: false } running)
            running.Cancel();
        foreach (var scenario in (ScenarioBase?[])
                 [Level0IdleScenario, Level0OutScenario, AccumulationScenario, LevelUpgradeScenario, MaxLevelUpgradeScenario, InfoScreenOpenScenario])
            scenario.CancelExecutionSafe();
        StageView.StopAnimations();
    }
}
