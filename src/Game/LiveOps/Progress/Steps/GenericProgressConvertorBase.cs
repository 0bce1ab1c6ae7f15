namespace Oravine.Game.LiveOps.Progress.Steps;

/// <summary>Builds the steps of one conversion.</summary>
public abstract class GenericProgressConvertorBase(GenericProgressConvertorData data)
{
    protected readonly GenericProgressConfig _config = data.Config;
    protected readonly GenericProgressStateData _first = data.First;
    protected readonly GenericProgressStateData _last = data.Last;
    protected readonly string _id = data.Id;
    protected readonly bool _firstAppearance = data.FirstAppearance;
    protected readonly int _firstUnclaimedMissionsCount = data.First.MetaData?.UnclaimedMissions?.Count ?? 0;
    protected readonly int _lastUnclaimedMissionsCount = data.Last.MetaData?.UnclaimedMissions?.Count ?? 0;
    protected readonly List<List<GenericProgressComponentData?>> _progressSteps = [];

    /// <summary>Whether the view showed waiting prizes before.</summary>
    protected bool RewardIndicationEnable => _firstUnclaimedMissionsCount > 0;

    /// <summary>The lives that the first step shows; null on a track without any.</summary>
    protected virtual int? IdleLife => null;

    public abstract GenericProgressViewData GetViewData();

    protected virtual void AddIdleComponent() => AddStep(
        [GetIdleRewardIndicationComponent(), GetIdleMissionBarComponent(), .. IdleLives(), new GenericProgressIdleInfoComponentData(_id)]);

    protected virtual GenericProgressComponentData? GetIdleRewardIndicationComponent() => RewardIndicationEnable ? IndicationOf(_lastUnclaimedMissionsCount) : null;

    protected virtual GenericProgressComponentData GetIdleMissionBarComponent() => new GenericProgressIdleBarComponentData(
        _config, _last.MetaData?.UnclaimedMissions, new(_first.MissionIndex, _first.CurrentAmount), _firstAppearance, _last.MissionIndex)
    { EventId = _id };

    /// <summary>The count, unless no prize waits any more.</summary>
    protected GenericProgressComponentData IndicationOf(int count) =>
        _lastUnclaimedMissionsCount < 1 ? new GenericProgressOutRewardIndicationComponentData() : new GenericProgressRewardIndicationComponentData(count);

    protected void AddStep(params GenericProgressComponentData?[] components) => _progressSteps.Add([.. components]);

    protected void AddInfoComponent()
    {
        if (data.Ftue)
            AddStep(new GenericProgressInfoComponentData());
    }

    protected void AddRewardIndicationComponent(int life)
    {
        if (_lastUnclaimedMissionsCount != 0)
            AddStep(RewardIndicationEnable ? IndicationOf(_lastUnclaimedMissionsCount) : new GenericProgressInRewardIndicationComponentData(_lastUnclaimedMissionsCount, life));
    }

    protected void AddEndComponent()
    {
        var isFinished = _config.Missions is [.., { } last] && _last.CurrentAmount >= last.TargetPoint;
        if (data.IsEnded)
            AddStep(_lastUnclaimedMissionsCount != 0 ? new GenericProgressEndCollectAllComponentData(isFinished) : new GenericProgressEndComponentData(isFinished));
    }

    protected void AddProgressIncreaseComponent(int fromIndex, int fromPoint, int toIndex, int toPoint)
    {
        if (fromPoint < toPoint)
            AddRise(fromIndex, fromPoint, toIndex, toPoint);
    }

    /// <summary>A way over a mission that is not there is not shown at all.</summary>
    protected void AddRise(int fromIndex, int fromPoint, int toIndex, int toPoint)
    {
        var segments = new List<GenericProgressMissionBarComponentData>();
        for (var index = fromIndex; index <= toIndex; index++)
        {
            if (GenericProgressUtility.GetMission(_config, index) is not { } mission)
                return;
            var end = index == toIndex ? toPoint : mission.TargetPoint;
            segments.Add(new(index, fromPoint, end, fromIndex, toIndex, toPoint));
            fromPoint = end;
        }

        AddBar(segments);
    }

    protected void AddProgressDecreaseComponent(int fromIndex, int fromPoint, int toIndex)
    {
        var segments = new List<GenericProgressMissionBarComponentData>();
        for (var index = fromIndex; index >= toIndex; index--)
        {
            if (GenericProgressUtility.GetMission(_config, index) is not { } mission)
                return;
            segments.Add(new(index, fromPoint, mission.StartPoint, fromIndex, toIndex, mission.StartPoint));
            fromPoint = mission.StartPoint;
        }

        AddBar(segments);
    }

    private void AddBar(List<GenericProgressMissionBarComponentData> segments) =>
        AddStep(new GenericProgressBarComponentData(_config, _last.MetaData?.UnclaimedMissions, segments));

    private GenericProgressComponentData[] IdleLives() => IdleLife is { } life ? [new GenericProgressIdleLifeComponentData(life)] : [];
}

/// <summary>The points have risen.</summary>
public class GenericProgressIncreasedConvertor(GenericProgressConvertorData data) : GenericProgressConvertorBase(data)
{
    public override GenericProgressViewData GetViewData()
    {
        AddIdleComponent();
        AddAccumulationComponent();
        AddInfoComponent();
        AddProgressIncreaseComponent(_first.MissionIndex, _first.CurrentAmount, _last.MissionIndex, _last.CurrentAmount);
        AddRewardIndicationComponent();
        AddEndComponent();
        return new(_progressSteps);
    }

    protected override GenericProgressComponentData? GetIdleRewardIndicationComponent() => RewardIndicationEnable ? IndicationOf(_firstUnclaimedMissionsCount) : null;

    protected virtual void AddAccumulationComponent() =>
        AddStep(new GenericProgressAccumulationComponentData(_last.CurrentAmount - _first.CurrentAmount, IdleLife ?? 0) { EventId = _id });

    protected virtual void AddRewardIndicationComponent() => AddRewardIndicationComponent(life: 0);
}

/// <summary>The points have fallen: down to the checkpoint, and up again by what was won since.</summary>
public class GenericProgressDecreasedConvertor(GenericProgressConvertorData data) : GenericProgressConvertorBase(data)
{
    protected readonly GenericProgressMission _checkpointMission = GenericProgressUtility.GetCheckpointMission(data.Config, data.First.MissionIndex) ?? new();

    public override GenericProgressViewData GetViewData()
    {
        AddIdleComponent();
        AddInfoComponent();
        AddProgressDecreaseComponent(_first.MissionIndex, _first.CurrentAmount, _checkpointMission.MissionIndex);
        AddClimb(fromPoint: 0);
        AddEndComponent();
        return new(_progressSteps);
    }

    /// <summary>From the checkpoint to where the player is now.</summary>
    protected void AddClimb(int fromPoint)
    {
        if (_last.MissionIndex >= _checkpointMission.MissionIndex && _last.CurrentAmount > 0)
            AddRise(_checkpointMission.MissionIndex, fromPoint, _last.MissionIndex, _last.CurrentAmount);
    }
}

/// <summary>The points are the same.</summary>
public class GenericProgressUnchangedConvertor(GenericProgressConvertorData data) : GenericProgressConvertorBase(data)
{
    public override GenericProgressViewData GetViewData()
    {
        AddIdleComponent();
        AddInfoComponent();
        AddEndComponent();
        return new(_progressSteps);
    }

    protected override GenericProgressComponentData GetIdleRewardIndicationComponent() => IndicationOf(_lastUnclaimedMissionsCount);
}
