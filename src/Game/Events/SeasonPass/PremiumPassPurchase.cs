using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store;
using Oravine.Game.Play.Leaving;

namespace Oravine.Game.Events.SeasonPass;

/// <summary>What a player can still buy of the older pass.</summary>
public enum PremiumPassPurchaseState
{
    NotPurchased = 0,

    /// <summary>The weekly pass is owned, and the premium tier can be added.</summary>
    Upgrade = 1,
    Purchased = 2,
}

/// <summary>What led to a pop-up that sells the older pass.</summary>
public enum QiroPassPurchasePopUpOpenReason
{
    QiroPassMainPopUpActivateButton,
    QiroPassMainPopUpUpgradeButton,
    QiroPassMainPopUpGift,
    QiroPassMainPopUpFreeTicket,
    Store,
    FailScreen,
}

/// <summary>Reads the premium tier of the older pass from the player's data.</summary>
public sealed class PremiumPassRepository(
    ISaveLoadData<PremiumPassConfigDataModel> config, ISaveLoadData<PremiumPassDataModel> data, ISaveLoadData<QiroPassDataModel> pass)
{
    public PremiumPassConfigDataModel Config => config.Load();

    public bool IsPremiumPassEnable() => Config.isPremiumPassEnable;

    public bool IsPremiumPassPurchased() => data.Load().isPurchased;

    public bool IsQiroPassPurchased() => pass.Load().qiroPassWeeklyUserHistory.isPurchased;
}

/// <summary>Knows which product of the premium tier is for sale to this player.</summary>
public sealed class PremiumPassPurchaseService(PremiumPassRepository repository)
{
    public PremiumPassPurchaseState GetPremiumPassPurchaseState() =>
        repository.IsPremiumPassPurchased() ? PremiumPassPurchaseState.Purchased
        : repository.IsQiroPassPurchased() ? PremiumPassPurchaseState.Upgrade
        : PremiumPassPurchaseState.NotPurchased;

    public InAppModel GetCurrentPremiumModel() =>
        GetPremiumPassPurchaseState() == PremiumPassPurchaseState.Upgrade ? repository.Config.upgradeInAppModel : repository.Config.premiumInAppModel;
}

[RootInstaller]
public sealed class PremiumPassInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<PremiumPassRepository>();
        bind.Single<PremiumPassPurchaseService>();
    }
}
