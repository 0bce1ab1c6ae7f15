using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Expedition.Reports;

namespace Oravine.Game.Events.Expedition.WorldMap;

/// <summary>A chapter on the world map. It plays a scenario for its place on the road, and others for its state.</summary>
public abstract class ChapterMapView : Component
{
    private IExpeditionLogger _logger = null!;

    /// <summary>Leads into the chapter.</summary>
    public Button? TeleportButton { get; init; }

    public ScenarioBase? TeleportActiveScenario { get; init; }

    public ScenarioBase? TeleportInActiveScenario { get; init; }

    public ExpeditionMapAchView? AchProgressBar { get; init; }

    public string Id => Model?.Id ?? "";

    protected ChapterMapModel? Model { get; private set; }

    protected Func<Task>? FirstChapterAction { get; set; }

    protected Func<Task>? MiddleChapterAction { get; set; }

    protected Func<Task>? LastChapterAction { get; set; }

    public virtual void Initialize(ChapterMapModel chapterMapModel, IExpeditionLogger logger)
    {
        (Model, _logger) = (chapterMapModel, logger);
        AchProgressBar?.Initialize(chapterMapModel);
    }

    public Task SetupChapterState()
    {
        RunChapterStateScenario();
        switch (Model!.State)
        {
            case ChapterState.InitialCurrent:
                return ApplyCurrentState(currentChapter: false);
            case ChapterState.Current when Model.IsIntroMode:
                return ApplyCurrentUpcomingState();
            case ChapterState.Current when Model.IsExpeditionComplete:
                return ApplyCurrentCompletedState();
            case ChapterState.Current:
                return ApplyCurrentUncompletedState();
            case ChapterState.Upcoming:
                return ApplyUpcomingState(currentChapter: false);
            case ChapterState.Completed:
                return ApplyCompletedState(currentChapter: false);
            case ChapterState.Passed:
                return ApplyPassedState();
            default:
                _logger.LogError($"Unable to setup World Map state. Unsupported chapter State: {Model.State}");
                return Task.CompletedTask;
        }
    }

    /// <summary>The chapter opens before the player's eyes.</summary>
    public abstract Task ApplyIntroCurrentState();

    public void OnTeleportButtonClick() => SignalBus.Get<ChapterTeleportClickedSignal>().Invoke(Id);

    protected virtual Task ApplyCurrentUpcomingState() => ApplyUpcomingState(currentChapter: false);

    protected virtual Task ApplyCurrentUncompletedState() => ApplyCurrentState(currentChapter: false);

    protected virtual Task ApplyCurrentCompletedState() => ApplyCompletedState(currentChapter: false);

    protected abstract Task ApplyCurrentState(bool currentChapter);

    protected abstract Task ApplyUpcomingState(bool currentChapter);

    protected abstract Task ApplyPassedState();

    protected abstract Task ApplyCompletedState(bool currentChapter);

    protected override void OnCreate() => TeleportButton?.Clicked += OnTeleportButtonClick;

    private void RunChapterStateScenario()
    {
        var action = Model!.Order switch
        {
            ChapterMapOrder.First => FirstChapterAction,
            ChapterMapOrder.Middle => MiddleChapterAction,
            ChapterMapOrder.Last => LastChapterAction,
            _ => null,
        };
        if (!Enum.IsDefined(Model.Order))
            _logger.LogError($"Unable to setup World Map state. Unsupported chapter Order: {Model.Order}");
        action?.Invoke().Forget();
    }
}

/// <summary>A chapter as an island in the sea.</summary>
public sealed class IslandChapterMapView : ChapterMapView
{
    public ScenarioBase? FirstChapterScenario { get; init; }

    public ScenarioBase? LeftChapterScenario { get; init; }

    public ScenarioBase? RightChapterScenario { get; init; }

    public ScenarioBase? LockedChapterScenario { get; init; }

    public ScenarioBase? UnlockedChapterScenario { get; init; }

    public ScenarioBase? LockToUnlockedChapterScenario { get; init; }

    public ScenarioBase? ShowPortal { get; init; }

    public ScenarioBase? HidePortal { get; init; }

    public Button? IslandButton { get; init; }

    /// <summary>Stands where the player is.</summary>
    public SceneObject? PlayerMarker { get; init; }

    /// <summary>Leads to the next island.</summary>
    public SceneObject? RouteOnwards { get; init; }

    private bool IsOpen => Model!.IsTeleportControlsInteractable;

    public override void Initialize(ChapterMapModel chapterMapModel, IExpeditionLogger logger)
    {
        base.Initialize(chapterMapModel, logger);
        PlayerMarker?.Active = chapterMapModel is { State: ChapterState.Current or ChapterState.InitialCurrent, IsIntroMode: false };
        RouteOnwards?.Active = chapterMapModel.Order != ChapterMapOrder.Last;
        var side = chapterMapModel.IsRightChapter ? RightChapterScenario : LeftChapterScenario;
        FirstChapterAction = () => FirstChapterScenario.ExecuteCommandsSafe();
        MiddleChapterAction = LastChapterAction = () => side.ExecuteCommandsSafe();
    }

    public override Task ApplyIntroCurrentState() => LockToUnlockedChapterScenario.ExecuteCommandsSafe();

    public void OnIslandClicked() => SignalBus.Get<LockedIslandClickedSignal>().Invoke();

    protected override Task ApplyCurrentState(bool currentChapter) => Play(UnlockedChapterScenario, HidePortal);

    protected override Task ApplyCompletedState(bool currentChapter) => Play(UnlockedChapterScenario, HidePortal);

    protected override Task ApplyPassedState() => Play(UnlockedChapterScenario, ShowPortal);

    protected override async Task ApplyUpcomingState(bool currentChapter)
    {
        await Play(IsOpen ? UnlockedChapterScenario : LockedChapterScenario, IsOpen ? ShowPortal : HidePortal);
        IslandButton?.Interactable = true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        IslandButton?.Clicked += OnIslandClicked;
    }

    private Task Play(ScenarioBase? island, ScenarioBase? portal) => Task.WhenAll(
        island.ExecuteCommandsSafe(), portal.ExecuteCommandsSafe(), (IsOpen ? TeleportActiveScenario : TeleportInActiveScenario).ExecuteCommandsSafe());
}
