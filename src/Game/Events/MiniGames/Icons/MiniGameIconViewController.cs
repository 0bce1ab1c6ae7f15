using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.MiniGames.Icons;

/// <summary>The icon of a mini-game: its stage, and how the earned currency arrives. Games derive their own for what else they show.</summary>
public class MiniGameIconViewController : IconView
{
    protected MiniGameIconViewData? _miniGameIconViewData;

    private readonly Subscriptions _subscriptions = new();

    public LocalizedText? StageText { get; init; }

    /// <summary>How much arrives.</summary>
    public LocalizedText? AccumulationText { get; init; }

    public Label? UnclaimedRewardsText { get; init; }

    /// <summary>The three scenarios for "you can finish the stage": it appears, it goes, it is there.</summary>
    public ScenarioBase? IndicatorOnScenario { get; init; }

    public ScenarioBase? IndicatorOffScenario { get; init; }

    public ScenarioBase? IndicatorIdleScenario { get; init; }

    /// <summary>The same for rewards that wait.</summary>
    public ScenarioBase? ClaimIndicatorOnScenario { get; init; }

    public ScenarioBase? ClaimIndicatorOffScenario { get; init; }

    public ScenarioBase? ClaimIndicatorIdleScenario { get; init; }

    public ScenarioBase? AccumulationItemClaimScenario { get; init; }

    public override void Initialize(IIconData data)
    {
        _miniGameIconViewData = data as MiniGameIconViewData;
        _subscriptions.Clear();
        if (_miniGameIconViewData == null)
            return;
        base.Initialize(data);
        SetStageText(_miniGameIconViewData.StageIndex);
        _subscriptions
            .On(SignalBus.Get<MiniGameStageCompletedSignal>(), data.Id, OnStageCompleted)
            .On(SignalBus.Get<MiniGameCurrencyCollectionSignal>(), data.Id, OnAccumulationItemClaimed);
        SignalBus.Get<MiniGameBadgeShownSignal>().Invoke(data.Id);
    }

    public void SetStageText(int stageIndex) => StageText?.SetLocalization(StageText.LocalizedKey, "Stage {0}", stageIndex + 1);

    public override void OnClickOnline() => SignalBus.Get<MiniGameBadgeClickedSignal>().Invoke(IconData.Id);

    protected override void OnDestroy() => _subscriptions.Clear();

    protected virtual void OnStageCompleted(MiniGameStageCompletedPayload payload)
    {
        if (!payload.HasCompletedAllStages)
            SetStageText(payload.StageIndex);
    }

    private void OnAccumulationItemClaimed(MiniGameCurrencyCollectionPayload payload) => PlayAccumulationAnimation(payload).Forget(MiniGameUtils.LogTag);

    private async Task PlayAccumulationAnimation(MiniGameCurrencyCollectionPayload payload)
    {
        var id = IconData.Id;
        try
        {
            AccumulationText?.SetLocalization(AccumulationText.LocalizedKey, "+{0}", payload.Amount);
            await AccumulationItemClaimScenario.ExecuteCommandsSafe().WaitAsync(DestroyToken);
        }
        catch (OperationCanceledException)
        {
            // The icon has gone.
        }
        finally
        {
            // It is the player's in any case, and the lobby waits for this.
            OnAccumulated(id, payload.Amount);
        }
    }

    /// <summary>So much has arrived.</summary>
    protected virtual void OnAccumulated(string id, int amount) => SignalBus.Get<MiniGameCurrencyCollectedSignal>().Invoke(id, new(amount));
}
