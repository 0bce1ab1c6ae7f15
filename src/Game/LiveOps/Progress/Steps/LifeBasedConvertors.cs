/*
 * Turns the first and last snapshots of a player's progress on a track with lives into the steps
 * that a view plays. Each GetViewData here adds steps in the order in which they are to be seen,
 * from the idle state to the end, and returns the shared _progressSteps, so moving a call changes
 * the show. IdleLife is the count the show opens with, and has to agree with the first life step
 * that follows. The convertors differ in how they treat a fall, a gain or no change, and the popup
 * ones also in whether the player stands on a checkpoint.
 */
using Newtonsoft.Json.Linq;

namespace Oravine.Game.LiveOps.Progress.Steps;

// On a track with lives, a lost level costs one. With the last the player falls to the checkpoint, and gets all back.

/// <summary>Shows all that has happened in its order, a fall and the new climb included.</summary>
public sealed class LifeBasedDataConvertor(bool isLostPointInTheRoad, GenericProgressConvertorData data) : GenericProgressConvertorBase(data)
{
    public const string MaxLife = "maxLife";

    /// <summary>
    /// Zero when the extension is not a JSON object or lacks the key.
    /// </summary>
    private readonly int _maxLife = (int?)(data.Config.Extension as JObject)?[MaxLife] ?? 0;
    /// <summary>
    /// Read from data because field initializers run before the base constructor and cannot use the
    /// inherited _first and _last.
    /// </summary>
    private readonly int _startLifeCount = GenericProgressUtility.GetLife(data.First);
    private readonly int _endLifeCount = GenericProgressUtility.GetLife(data.Last);
    /// <summary>
    /// An empty mission takes the place of a checkpoint that is not found, so AddFall can read its
    /// members without a null check.
    /// </summary>
    private readonly GenericProgressMission _checkpointMission = GenericProgressUtility.GetCheckpointMission(data.Config, data.First.MissionIndex) ?? new();

    protected override int? IdleLife => _startLifeCount;

    /// <summary>
    /// Compares exactly: on a mission from 10 to 20, the amounts 10 and 20 are on the boundary and
    /// 15 is not. An unknown mission counts as on it, so AddWay then picks the plain increase over
    /// the one in the air.
    /// </summary>
    private bool IsOnMissionBoundary =>
        GenericProgressUtility.GetMission(_config, _last.MissionIndex) is not { } mission || _last.CurrentAmount == mission.StartPoint || _last.CurrentAmount == mission.TargetPoint;

    public override GenericProgressViewData GetViewData()
    {
        AddIdleComponent();
        AddInfoComponent();
        // Counts the net gain only: from 12 to 15 gives 3, while an equal or lower end amount
        // gives no step.
        if (_last.CurrentAmount > _first.CurrentAmount)
            AddStep(new GenericProgressAccumulationComponentData(_last.CurrentAmount - _first.CurrentAmount, _startLifeCount) { EventId = _id });
        if (isLostPointInTheRoad)
            AddFall();
        else
            AddWay();
        AddRewardIndicationComponent(_endLifeCount);
        AddEndComponent();
        return new(_progressSteps);
    }

    /// <summary>
    /// With 1 life at first, 3 at most and 2 at last, the lives go 1 to 0, the bar drops to the
    /// checkpoint, the lives go 0 to 3, the bar climbs from the checkpoint's start point to the
    /// last amount, and the lives go 3 to 2. The final step is left out when the end count is the
    /// full one.
    /// </summary>
    private void AddFall()
    {
        AddStep(new GenericProgressDecreaseLifeComponentData(_startLifeCount, 0));
        AddProgressDecreaseComponent(_first.MissionIndex, _first.CurrentAmount, _checkpointMission.MissionIndex);
        AddStep(new GenericProgressIncreaseLifeComponentData(0, _maxLife));
        AddProgressIncreaseComponent(_checkpointMission.MissionIndex, _checkpointMission.StartPoint, _last.MissionIndex, _last.CurrentAmount);
        if (_endLifeCount < _maxLife)
            AddStep(new GenericProgressDecreaseLifeComponentData(_maxLife, _endLifeCount));
    }

    /// <summary>
    /// The bar moves first and the lives follow. Equal counts add no life step.
    /// </summary>
    private void AddWay()
    {
        AddProgressIncreaseComponent(_first.MissionIndex, _first.CurrentAmount, _last.MissionIndex, _last.CurrentAmount);
        if (_endLifeCount < _startLifeCount)
            AddStep(new GenericProgressDecreaseLifeComponentData(_startLifeCount, _endLifeCount));
        else if (_endLifeCount > _startLifeCount)
            AddStep(IsOnMissionBoundary
                ? new GenericProgressIncreaseLifeComponentData(_startLifeCount, _endLifeCount)
                : new GenericProgressIncreaseLifeInAirComponentData(_startLifeCount, _endLifeCount));
    }
}

/// <summary>
/// Opens with the end count, because no life step is added here to lead up to it.
/// </summary>
public class LifeBasedIncreasedConvertor(GenericProgressConvertorData data) : GenericProgressIncreasedConvertor(data)
{
    protected readonly int _startLifeCount = GenericProgressUtility.GetLife(data.First);
    protected readonly int _endLifeCount = GenericProgressUtility.GetLife(data.Last);

    protected override int? IdleLife => _endLifeCount;

    protected override void AddRewardIndicationComponent() => AddRewardIndicationComponent(_endLifeCount);
}

/// <summary>
/// The lives run out before the bar drops, and they are back before the new climb, which starts at
/// the checkpoint's start point.
/// </summary>
public class LifeBasedDecreasedConvertor(GenericProgressConvertorData data) : GenericProgressDecreasedConvertor(data)
{
    protected readonly int _startLifeCount = GenericProgressUtility.GetLife(data.First);
    protected readonly int _endLifeCount = GenericProgressUtility.GetLife(data.Last);

    protected override int? IdleLife => _startLifeCount;

    public override GenericProgressViewData GetViewData()
    {
        AddIdleComponent();
        AddInfoComponent();
        AddStep(new GenericProgressDecreaseLifeComponentData(_startLifeCount, 0));
        AddProgressDecreaseComponent(_first.MissionIndex, _first.CurrentAmount, _checkpointMission.MissionIndex);
        AddStep(new GenericProgressIncreaseLifeComponentData(_startLifeCount, _endLifeCount));
        AddClimb(_checkpointMission.StartPoint);
        AddEndComponent();
        return new(_progressSteps);
    }
}

public sealed class LifeBasedUnchangedConvertor(GenericProgressConvertorData data) : GenericProgressUnchangedConvertor(data)
{
    private readonly int _startLifeCount = GenericProgressUtility.GetLife(data.First);
    private readonly int _endLifeCount = GenericProgressUtility.GetLife(data.Last);

    /// <summary>
    /// The larger count suits both cases: 3 to 2 opens with 3 and a step takes one away, while 1 to
    /// 3 opens with 3 and needs no step.
    /// </summary>
    protected override int? IdleLife => Math.Max(_startLifeCount, _endLifeCount);

    public override GenericProgressViewData GetViewData()
    {
        AddIdleComponent();
        AddInfoComponent();
        if (_endLifeCount < _startLifeCount)
            AddStep(new GenericProgressDecreaseLifeComponentData(_startLifeCount, _endLifeCount));
        AddEndComponent();
        return new(_progressSteps);
    }
}

/// <summary>Gives lives back where the player lands, and not before.</summary>
public sealed class LifeBasedIncreasedPopupConvertor(GenericProgressConvertorData data) : LifeBasedIncreasedConvertor(data)
{
    /// <summary>
    /// On a checkpoint the show opens with the old count, since AddRewardIndicationComponent raises
    /// it later; elsewhere no step does, so the new count shows at once.
    /// </summary>
    protected override int? IdleLife => IsCurrentProgressOnCheckpoint ? _startLifeCount : _endLifeCount;

    private bool IsCurrentProgressOnCheckpoint => GenericProgressUtility.IsCurrentProgressOnCheckpoint(_config, _last);

    protected override void AddRewardIndicationComponent()
    {
        // Added before the base call, so that the lives are up when the rewards, which are given
        // the end count, appear.
        if (IsCurrentProgressOnCheckpoint && _startLifeCount < _endLifeCount)
            AddStep(new GenericProgressIncreaseLifeComponentData(_startLifeCount, _endLifeCount));
        base.AddRewardIndicationComponent();
    }
}

/// <summary>Shows a fall only while the player still stands where it ended.</summary>
public sealed class LifeBasedDecreasedPopupConvertor(GenericProgressConvertorData data) : LifeBasedDecreasedConvertor(data)
{
    /// <summary>
    /// Tests the same condition as GetViewData and GetIdleMissionBarComponent. The three must stay
    /// in step: without the fall, lives and bar have to open at their last state.
    /// </summary>
    protected override int? IdleLife => IsCurrentProgressOnCheckpoint ? base.IdleLife : _endLifeCount;

    private bool IsCurrentProgressOnCheckpoint => GenericProgressUtility.IsCurrentProgressOnCheckpoint(_config, _last);

    public override GenericProgressViewData GetViewData()
    {
        if (IsCurrentProgressOnCheckpoint)
            return base.GetViewData();
        AddIdleComponent();
        AddInfoComponent();
        AddEndComponent();
        return new(_progressSteps);
    }

    protected override GenericProgressComponentData GetIdleMissionBarComponent() => IsCurrentProgressOnCheckpoint
        ? base.GetIdleMissionBarComponent()
        : new GenericProgressIdleBarComponentData(_config, _last.MetaData?.UnclaimedMissions, new(_last.MissionIndex, _last.CurrentAmount), _firstAppearance, LastMissionIndex: 0)
        { EventId = _id };
}
