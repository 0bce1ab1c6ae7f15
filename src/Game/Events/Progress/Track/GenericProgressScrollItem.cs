/*
 * Draws one mission in a recycled list cell and plays what happens in it. UpdateData fills the
 * cell for whichever mission it now stands for and sets its resting look; the Show methods then
 * animate a move through that mission. TrackMoves picks the scenarios for setting out and landing
 * from the points of the move, and the character on the track uses it too.
 */
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Progress.Rewards;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.LiveOps.Progress.Steps;

namespace Oravine.Game.Events.Progress.Track;

/// <summary>One mission of a track: its bar, its number and its prize.</summary>
public sealed class GenericProgressScrollItem(string name) : Element(name), IScrollItem<GenericProgressScrollItemData>
{
    /// <summary>
    /// Null until the first UpdateData; until then a change of activity plays no idle scenario.
    /// </summary>
    private GenericProgressScrollItemData? _data;

    public required ProgressBarComponent ProgressBarComponent { get; init; }

    public required GenericProgressRewardComponent RewardComponent { get; init; }

    public ScenarioBase? CompleteMissionScenario { get; init; }

    public ScenarioBase? IdleCompleteMissionScenario { get; init; }

    public ScenarioBase? UncompletedMissionScenario { get; init; }

    public ScenarioBase? IdleUncompletedMissionScenario { get; init; }

    public TrackMoves MoveScenarios { get; init; } = new();

    public LocalizedText? MissionIndexText { get; init; }

    public LocalizedText? TargetText { get; init; }

    /// <summary>Where a character stands that enters the cell, from its lower left corner.</summary>
    public Vector2 CharacterStartOffset { get; init; }

    /// <summary>Where it stands when it leaves.</summary>
    public Vector2 CharacterEndOffset { get; init; }

    /// <summary>Added to the place to which the list jumps for this cell.</summary>
    public float CellJumpOffset { get; init; }

    float IScrollItem<GenericProgressScrollItemData>.Offset => CellJumpOffset;

    public void UpdateData(GenericProgressScrollItemData data)
    {
        // Stored before InitializeView, which reads it at the end of this method.
        _data = data;
        ProgressBarComponent.SetProgress(data.Progress, data.Start, data.Target);
        RewardComponent.SetProgressItemRewardsData(data);
        // Indexes start at 0, so the first mission reads 1.
        MissionIndexText?.SetNonLocalizedText($"{data.Index + 1}");
        TargetText?.SetNonLocalizedText($"{data.Target}");
        InitializeView();
    }

    public async Task ShowProgress(GenericProgressMissionBarComponentData progressData, GenericProgressMission mission)
    {
        // Begin only starts its scenario, which runs while the bar moves. Land is awaited after
        // the bar, so the part is not over until the landing has played.
        MoveScenarios.Begin(progressData, mission);
        await ProgressBarComponent.ShowProgressAsync(progressData.FromPoint, progressData.ToPoint, mission.StartPoint, mission.TargetPoint);
        await MoveScenarios.Land(progressData, mission);
    }

    public Task ShowUncompletedMission(GenericProgressMissionBarComponentData progressData, GenericProgressMission mission) =>
        GenericProgressUtility.IsUncompletedMission(progressData, mission) ? UncompletedMissionScenario.ExecuteCommandsSafe() : Task.CompletedTask;

    /// <summary>
    /// The prize and the cell's own scenario play together, and the task ends when both have.
    /// </summary>
    public Task ShowCompleteMission(GenericProgressMissionBarComponentData progressData, GenericProgressMission mission) =>
        GenericProgressUtility.IsCompletedMission(progressData, mission)
            ? Task.WhenAll(CompleteMissionScenario.ExecuteCommandsSafe(), RewardComponent.CompleteMission())
            : Task.CompletedTask;

    public void ShowTooltip() => RewardComponent.ShowTooltip();

    /// <summary>
    /// InitializeView skips an inactive cell, so a cell filled while inactive gets its look here.
    /// </summary>
    protected override void OnActiveChanged()
    {
        base.OnActiveChanged();
        InitializeView();
    }

    private void InitializeView()
    {
        if (_data == null || !IsActive)
            return;
        // With a target of 20, a progress of 15 plays the uncompleted look, and 20 the completed
        // one while the prize is unclaimed. Once it is claimed, neither is played here.
        if (_data.Progress < _data.Target)
            IdleUncompletedMissionScenario.ExecuteSafe();
        else if (!_data.IsClaimed)
            IdleCompleteMissionScenario.ExecuteSafe();
    }
}

/// <summary>How a cell or a character sets out, and how it lands after a fall.</summary>
public sealed record TrackMoves
{
    public ScenarioBase? FallingDownScenario { get; init; }

    /// <summary>From a mission's start.</summary>
    public ScenarioBase? LiftOffScenario { get; init; }

    /// <summary>From within a mission.</summary>
    public ScenarioBase? GoUpScenario { get; init; }

    public ScenarioBase? LandedScenario { get; init; }

    /// <summary>
    /// In a mission from 10 to 20, a move from 10 to 14 lifts off, 12 to 18 goes up and 18 to 10
    /// falls. A move without a change plays nothing.
    /// </summary>
    public void Begin(GenericProgressMissionBarComponentData progressData, GenericProgressMission mission)
    {
        if (progressData.ToPoint < progressData.FromPoint)
            FallingDownScenario.ExecuteSafe();
        else if (progressData.FromPoint < progressData.ToPoint)
            (progressData.FromPoint == mission.StartPoint ? LiftOffScenario : GoUpScenario).ExecuteSafe();
    }

    /// <summary>
    /// Lands only where the whole fall ends. Falling from 25 to 10 through missions 20 to 30 and 10
    /// to 20, the first part also stops at its mission's start, 20, but EndIndex names the lower
    /// mission, so only the second part lands. A fall that stops within a mission does not land
    /// either.
    /// </summary>
    public Task Land(GenericProgressMissionBarComponentData progressData, GenericProgressMission mission) =>
        progressData.ToPoint < progressData.FromPoint && progressData.ToPoint == mission.StartPoint && progressData.EndIndex == mission.MissionIndex
            ? LandedScenario.ExecuteCommandsSafe()
            : Task.CompletedTask;
}
