using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Events.MiniGames.Stages;

/// <summary>The stage list of an open pop-up: it moves on with the stages, and lets claimed rewards fly.</summary>
public sealed class MiniGameStageViewController(MiniGameStageAreaAdapter adapter, CollectablesView collectablesView) : Component
{
    private ILogger _logger = null!;
    private MiniGameStagesViewData _data = new([]);
    private string _eventId = "";
    private string? _popupName;
    private string? _impressionSource;

    [Inject]
    public void Inject(ILogger logger) => _logger = logger;

    public void Initialize(MiniGamePopupViewData data)
    {
        (_data, _eventId, _popupName, _impressionSource) = (data.StagesViewData, data.Id, data.PopupName, data.ImpressionSource);
        adapter.SetAdapterItems(_data, data.StageIndex);
        Subscriptions.Of(this).On(SignalBus.Get<MiniGameStageClaimClickedSignal>(), _eventId, OnStageRewardClaimed);
    }

    /// <summary>Shows how one stage ends and the next begins.</summary>
    /// <param name="newStageIndex">The next one, or the number of stages.</param>
    public async Task CompleteStage(int newStageIndex, bool isCompleteAllStages)
    {
        adapter.IsMovable = false;
        await adapter.ScrollToStage(newStageIndex);
        if (IsDestroyed)
            return;
        UpdateData(newStageIndex, isCompleteAllStages);
        if (adapter.GetMiniGameStageComponent(newStageIndex - 1) is { } finished)
        {
            var next = adapter.GetMiniGameStageComponent(newStageIndex);
            await finished.OnStageCompleted(isCompleteAllStages);
            if (!IsDestroyed && next != null)
                await next.OnStageSelected();
        }
        else
        {
            _logger.Error($"Failed to get current stage component for index {newStageIndex - 1}", MiniGameUtils.LogTag);
        }

        if (!IsDestroyed)
            adapter.IsMovable = true;
    }

    private void UpdateData(int newStageIndex, bool isCompleteAllStages)
    {
        if (_data.Stages.Find(stage => stage.Index == newStageIndex - 1) is not { } finished)
        {
            _logger.Error($"Failed to get current stage for index {newStageIndex}", MiniGameUtils.LogTag);
            return;
        }

        (finished.IsCurrentStage, finished.IsCompleted) = (isCompleteAllStages, true);
        _data.Stages.Find(stage => stage.Index == newStageIndex)?.IsCurrentStage = true;
    }

    // The rewards are granted already: the stages hear the same signal, and heard it first.
    private void OnStageRewardClaimed(MiniGameStageClaimClickedPayload payload)
    {
        if (_data.Stages.Find(stage => stage.Index == payload.StageIndex) is { } claimed)
            claimed.IsClaimed = true;
        else
            _logger.Error($"Failed to get stage for index {payload.StageIndex}", MiniGameUtils.LogTag);
        Collect(payload).Forget(MiniGameUtils.LogTag);
        SignalBus.Get<MiniGamePopupClickedSignal>().Invoke(_eventId, new(_popupName, _impressionSource, "claim", payload.StageIndex));
    }

    private async Task Collect(MiniGameStageClaimClickedPayload payload)
    {
        if (payload.Rewards is not { } rewards)
            return;
        await collectablesView.PlayCollectAnimation((payload.RewardsCollectionAnchor ?? Owner).WorldPosition, rewards);
        SignalBus.Get<MiniGameStageClaimAnimationFinished>().Invoke(_eventId, rewards.Rewards);
    }
}
