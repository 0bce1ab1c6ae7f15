using System.Globalization;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.MiniGames.Cave;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.Cave;

/// <summary>Looks the stages up for the pop-up.</summary>
public sealed class CaveStageDataProvider(CaveViewData caveViewData)
{
    public CaveStageConfig? GetStageConfig(int stageIndex) => caveViewData.Stages.Find(stage => stage.StageIndex == stageIndex);

    public List<CaveRewardEntry> GetStageRewardPool(int stageIndex) => GetStageConfig(stageIndex)?.RewardsPool ?? [];

    public GenericRewardsData? GetGrandPrizeRewardData(int stageIndex) => GetStageRewardPool(stageIndex).Find(entry => entry.PrizeType == CaveConst.GrandPrize)?.RewardData;
}

/// <summary>Congratulates on the grand prize, and leads on by its button.</summary>
public sealed class CaveEndDialogView(RewardsHolderView rewardsHolderView) : Component
{
    private Action? _onButtonClicked;

    public ScenarioBase? CompletedScenario { get; init; }

    public ScenarioBase? PopupInScenario { get; init; }

    /// <summary>Ends when the dialog stands there.</summary>
    public async Task ShowAsync(GenericRewardsData? grandPrize, Action onButtonClicked, CancellationToken cancellationToken)
    {
        _onButtonClicked = onButtonClicked;
        rewardsHolderView.SetRewards(grandPrize);
        await CompletedScenario.ExecuteScenarioWithToken(cancellationToken);
        if (!cancellationToken.IsCancellationRequested)
            await PopupInScenario.ExecuteScenarioWithToken(cancellationToken);
    }

    /// <summary>What its button calls. A second tap leads nowhere.</summary>
    public void OnButtonClicked()
    {
        var lead = _onButtonClicked;
        _onButtonClicked = null;
        lead?.Invoke();
    }
}

/// <summary>What waits under the last tile.</summary>
public sealed class CaveGrandPrizeView(RewardsHolderView rewardView) : Component
{
    public void Initialize(GenericRewardsData? rewardData)
    {
        if (rewardData is { Rewards.Count: > 0 })
            rewardView.SetRewards(rewardData);
    }
}

/// <summary>The bombs that the player has.</summary>
public sealed class CaveCurrencyView(RewardsHolderView? rewardView, Label amountText) : Component
{
    private const float CountSeconds = 0.4f;

    private string _currencyName = "";

    public void Initialize(int amount, string? currencyName)
    {
        _currencyName = currencyName ?? "";
        rewardView?.SetRewards(CaveLooks.Currency(_currencyName, amount));
        Write(amount);
    }

    public int GetCurrentDisplayedAmount() => int.TryParse(amountText.Shown, CultureInfo.InvariantCulture, out var amount) ? amount : 0;

    public void UpdateAmountAnimated(int targetAmount)
    {
        Tweens.Kill(amountText);
        Tween.To(GetCurrentDisplayedAmount(), targetAmount, CountSeconds, Write).Of(amountText);
    }

    public void UpdateAmountAnimatedFromValue(int fromAmount, int targetAmount)
    {
        Tweens.Kill(amountText);
        Write(fromAmount);
        UpdateAmountAnimated(targetAmount);
    }

    public void OnPlusClick() => SignalBus.Get<CavePlusButtonClickedSignal>().Invoke();

    protected override void OnCreate() => Subscriptions.Of(this).On(SignalBus.Get<DynamicCurrencyLobbyAnimationFinished>(), OnArrived);

    private void OnArrived(string currencyName, int amount)
    {
        if (currencyName == _currencyName)
            UpdateAmountAnimated(GetCurrentDisplayedAmount() + amount);
    }

    // Without separators: the view reads it back.
    private void Write(int amount) => amountText.Text = $"{amount}";
}

/// <summary>Explains the cave.</summary>
public sealed class CaveInfoPopupView : PopupViewBase, IPopupDataInitializable<string>
{
    private readonly Subscriptions _subscriptions = new();

    public void Initialize(string eventId)
    {
        _subscriptions.On<ExpeditionBeginCloseSignal>(Close);
        OnClosed += _subscriptions.Clear;
    }

    protected override void OnDestroy() => _subscriptions.Clear();
}
