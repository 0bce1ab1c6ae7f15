using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.LobbyQueue;

namespace Oravine.Game.Economy.Ads.Rewarded;

/// <summary>Offers more coins for the level that was just won.</summary>
public sealed class LevelWonRewardedAdsViewController : RewardedAdsViewController
{
    public LevelWonRewardedAdsViewController() : base(RewardedAdsConsts.LevelWon, "icons/coin") => Button.Size = Button.Size with { X = 580 };

    /// <summary>What an advert gives; 0 while nothing is offered.</summary>
    public int CoinsAmount { get; private set; }

    /// <summary>How many times the level's coins that is; 0 where the configuration names the coins themselves.</summary>
    public int MultiplyCoinsBy { get; private set; }

    /// <summary>The coins by difficulty, as the last offer found them.</summary>
    public IReadOnlyList<LevelWonRewardedAdsPlacementData.AdCoinValue>? AdCoinValues { get; private set; }

    /// <param name="coins">What the level gave.</param>
    /// <param name="difficulty">That of the level.</param>
    /// <param name="shown">What the screen shows as the level's coins, where they were doubled.</param>
    public void Activate(int coins, LevelDifficulty difficulty, int? shown = null)
    {
        (CoinsAmount, MultiplyCoinsBy, Button.Active) = (0, 0, false);
        if (!IsRewardedAdEnabled || Config is not LevelWonRewardedAdsPlacementData config)
            return;

        AdCoinValues = config.AdCoinValues;
        if (AdCoinValues != null)
        {
            CoinsAmount = CoinsFor(difficulty) ?? (difficulty == LevelDifficulty.Expert ? CoinsFor(LevelDifficulty.Normal) : null) ?? 0;
            if (CoinsAmount == 0)
                CoreLogger.LogError($"Rewarded ads for {difficulty} level  is not configured", "RewardedAds");
        }
        else
        {
            (CoinsAmount, MultiplyCoinsBy) = (coins * config.MultiplyCoinsBy, config.MultiplyCoinsBy);
        }

        if (CoinsAmount == 0)
            return;
        Button.Text = Text.Of("AD_WIN_COINS", "{0} → {1}", shown ?? coins, (shown ?? coins) + CoinsAmount);
        Button.Active = true;
        Button.PopIn();

        int? CoinsFor(LevelDifficulty wanted) => AdCoinValues!
            .FirstOrDefault(value => Enum.TryParse<LevelDifficulty>(value.LevelType, out var type) && type == wanted)?.CoinsAmount;
    }

    protected override void AdShownSuccessfully()
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.Rewarded);
        payload.AddExtraInfoStreaming("multiplier_coeff", MultiplyCoinsBy);
        ServiceLocator.Get<IGiftManager>()!.ProcessInventoryUpdatePayload(new(CoinsAmount, 0, GiftType.Coin), payload);
        ServiceLocator.Get<ILobbyRewardAnimationService>()!.LobbyRewardQueue.AddToQueue(new CoinReward(CoinsAmount));
        base.AdShownSuccessfully();
    }
}
