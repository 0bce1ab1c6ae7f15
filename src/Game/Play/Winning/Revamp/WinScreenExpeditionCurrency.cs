/*
 * Shows the amount of expedition currency from the last payment of the level flow. Initialize lets
 * the container switch the element on, stops if it is still inactive, and otherwise fills the
 * single reward and hides the element again when the amount is zero.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.LevelFlow;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Expedition.Currencies;
using Oravine.Game.Home.Currency;

namespace Oravine.Game.Play.Winning.Revamp;

/// <summary>What the win has brought for the expedition, while there is one.</summary>
public sealed class WinScreenExpeditionCurrency : Element
{
    private readonly RewardsHolderView _rewards = RewardHolders.Single(140);
    private readonly ECContainer _container;

    public WinScreenExpeditionCurrency() : base("Expedition currency")
    {
        (Size, MinSize) = (new(140), new(140));
        Content = [(Element)_rewards.Owner, _container = new(this, (Element)_rewards.Owner)];
    }

    public void Initialize()
    {
        // Comes before Active is read, because the container was given this element and its state
        // decides whether the check below lets the method go on.
        _container.SetActive(true);
        if (!Active)
            return;

        // Both lookups expect a registered service, so they stay behind the check of Active.
        var currency = ServiceLocator.Get<INonLinearExpeditionInventoryManager>()!.ExpeditionCurrencyId;
        var amount = ServiceLocator.Get<IGenericRewardLevelFlowHandler>()!.GetLastPayment(currency);
        _rewards.SetRewards(new([new GenericRewardData { Type = RewardTypes.Dynamic, Name = currency, Amount = amount }]));
        Active = amount > 0;
    }
}
