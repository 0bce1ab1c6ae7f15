using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.LiveOps.Progress.Steps;

namespace Oravine.Game.Events.Progress.Track;

/// <summary>A figure that goes from mission to mission, on a sheet that moves along with the list.</summary>
/// <param name="progressBarComponent">Drives the accessor.</param>
/// <param name="transformPositionAccessor">Places the figure between the two ends of its way.</param>
public sealed class GenericProgressScrollCharacterComponent(
    GenericProgressScrollItems items, RecyclingList list, ProgressBarComponent progressBarComponent, TransformPositionAccessor transformPositionAccessor)
    : GenericProgressScrollComponentBase, ILateUpdate
{
    /// <summary>The animators' parameter: the mission in which the figure is.</summary>
    public const string MissionIndex = "Mission_Index";

    private int _itemsCount;

    /// <summary>As long as the list with all its missions.</summary>
    public required Element ScrollContent { get; init; }

    /// <summary>The room before the first and after the last mission.</summary>
    public Edges Padding { get; init; }

    public ScenarioBase? InAirIdleScenario { get; init; }

    public ScenarioBase? LandedIdleScenario { get; init; }

    public ScenarioBase? MilestoneReachedScenario { get; init; }

    public TrackMoves MoveScenarios { get; init; } = new();

    public IReadOnlyList<Animator> CharacterAnimators { get; init; } = [];

    public override void Initialize(int itemsCount, int currentCount, int startIndex, Action<IScrollItem<GenericProgressScrollItemData>, int> onInitializeItemData)
    {
        _itemsCount = itemsCount;
        list.StopMovement();
        var length = items.GetItemPosition(itemsCount, itemsCount, list.IsVertical);
        ScrollContent.Size = list.IsVertical
            ? ScrollContent.Size with { Y = length.Y + Padding.Vertical }
            : ScrollContent.Size with { X = length.X + Padding.Horizontal };

        var cell = new GenericProgressCharacterComponent();
        onInitializeItemData(cell, currentCount);
        var data = cell.Data!;
        SetPosition(data.Index);
        SetMissionIndex(data.Index);
        (data.Start < data.Progress && data.Progress < data.Target ? InAirIdleScenario : LandedIdleScenario).ExecuteSafe();
        progressBarComponent.SetProgress(data.Progress, data.Start, data.Target);
    }

    public void LateUpdate() => ScrollContent.Offset = list.IsVertical ? new(0, list.Scroll) : new(-list.Scroll, 0);

    public override async Task ShowProgress(GenericProgressMissionBarComponentData progressData, GenericProgressMission mission)
    {
        SetPosition(mission.MissionIndex);
        if (progressData.StartIndex == mission.MissionIndex)
            MoveScenarios.Begin(progressData, mission);
        await progressBarComponent.ShowProgressAsync(progressData.FromPoint, progressData.ToPoint, mission.StartPoint, mission.TargetPoint);
        await MoveScenarios.Land(progressData, mission);
    }

    public override Task ShowCompleteMission(GenericProgressMissionBarComponentData progressData, GenericProgressMission mission)
    {
        if (progressData.EndIndex != mission.MissionIndex && progressData.totalPoints != mission.TargetPoint)
            return Task.CompletedTask;
        SetMissionIndex(progressData.EndIndex);
        return MilestoneReachedScenario.ExecuteCommandsSafe();
    }

    public override Task JumpTo(int index, float time, Ease tween) => Task.CompletedTask;

    public override Task ShowUncompletedMission(GenericProgressMissionBarComponentData progressData, GenericProgressMission mission) => Task.CompletedTask;

    public override void ShowRewardRevealAnimation() { }

    private void SetMissionIndex(int index)
    {
        foreach (var animator in CharacterAnimators)
            animator.SetInt(MissionIndex, index);
    }

    private void SetPosition(int index) => (transformPositionAccessor.StartPosition, transformPositionAccessor.EndPosition) = (PositionOf(index), PositionOf(index + 1));

    // Behind the last mission the figure stands at its end.
    private Vector2 PositionOf(int index) =>
        items.GetCharacterPosition(_itemsCount, Math.Clamp(index, 0, _itemsCount - 1), list.IsVertical, start: index < _itemsCount) + new Vector2(Padding.Left, Padding.Bottom);
}

/// <summary>Asks for the data of the mission in which the figure is, as a cell would.</summary>
public sealed class GenericProgressCharacterComponent : IScrollItem<GenericProgressScrollItemData>
{
    public GenericProgressScrollItemData? Data { get; private set; }

    public float Offset => 0;

    public void UpdateData(GenericProgressScrollItemData data) => Data = data;
}

/// <summary>Lets a bar follow the place to which a list is scrolled, such as a backdrop that moves more slowly.</summary>
public sealed class GenericProgressScrollParallax(ProgressBarComponent scrollBarComponent, ScrollArea scrollRect) : Component
{
    protected override void OnCreate() => scrollRect.Moved += Follow;

    protected override void OnDestroy() => scrollRect.Moved -= Follow;

    private void Follow()
    {
        if (!scrollBarComponent.IsDestroyed)
            scrollBarComponent.SetProgress(scrollRect.IsVertical ? scrollRect.NormalizedPosition.Y : scrollRect.NormalizedPosition.X, 0, 1);
    }
}
