using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Platform;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Shelves;
using Oravine.Game.Interface.Screens.Bubbles;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Events.WeeklyPass;

[RootInstaller]
public sealed class WeeklyPassInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<PremiumPassRepository>();
        bind.Single<PremiumPassPurchaseService>();
        bind.Single<PassReceipts>().AsInterfacesAndSelf();
        bind.Single<QiroPassStatSender>();
        bind.Single<WeeklyPassParameters>().AsInterfacesAndSelf();
        bind.Single<PassPurchases>();
        bind.Single<QiroPassAnimationService>().AsInterfaces();
        bind.Single<QiroPassAnimationFactory>();
        bind.From(static _ => SettingsFile.Load<QiroPassNotifications>("weekly-pass-notifications"));
        bind.Single<QiroPassNotificationController>().AsInterfaces();
        bind.Single<QiroPassController>();
        bind.Single<QiroPassController>().AsInterfaces().UnlessBound();
        bind.Single<QiroPassLobbyStep>().AsInterfaces();
        bind.Single<QiroPassLevelCups>().AsInterfaces().UnlessBound();
        bind.Single<QiroPassOffer>().As<IQiroPassOffer>().UnlessBound();
        bind.Single<QiroPassProducts>().AsInterfaces();
    }
}

// The pass keeps the configuration that it finds, so what may be built before that has come takes it late.

/// <summary>The cups that a won level brings: the fewer attempts, the more.</summary>
internal sealed class QiroPassLevelCups(Lazy<QiroPassController> pass, IReadOnlyLevelAttemptNumber attempts) : IQiroPassCups, IDynamicX2Reward
{
    public QiroPassCupReward ClaimForLevel(int multiplier)
    {
        var cups = new QiroPassCupReward(QiroPassController.GetClaimableCupsAccordingToRetryCountInLevel(attempts.GetLevelAttemptNumber()), multiplier);
        cups.Apply();
        return cups;
    }

    public void ShowIfActive(DynamicX2RewardContainer icons)
    {
        if (pass.Value.IsActive())
            icons.ActivateQiroPass();
    }
}

/// <summary>The pass as the store and the fail screen offer it.</summary>
internal sealed class QiroPassOffer(Lazy<QiroPassController> pass, PremiumPassRepository repository, PremiumPassPurchaseService premium) : IQiroPassOffer
{
    public InAppModel InAppModel => repository.GetQiroPassConfigDataModel().inAppModel ?? new();

    public bool IsEligibleForPurchase() => pass.Value.IsEligibleForPurchase();

    public bool IsPurchased() => pass.Value.IsPurchased();

    public bool IsPremiumPassEnabled() => pass.Value.IsPremiumPassEnabled();

    public InAppModel GetCurrentPremiumModel() => premium.GetCurrentPremiumModel();

    public bool IsAvailableToUseForFreePremium() => pass.Value.IsAvailableToUseForFreePremium();

    public void OpenPurchasePopupFromFailScreen() => OpenPurchasePopUp(onComplete: null, QiroPassPurchasePopUpOpenReason.FailScreen, OpenStoreReason.AreYouSure);

    public void OpenPurchasePopUp(Action? onComplete, QiroPassPurchasePopUpOpenReason reason, OpenStoreReason? openStoreReason) =>
        new OpenQiroPassPurchasePopUpCommand(onComplete, reason, openStoreReason).Execute();
}

/// <summary>The three products of the pass. One that was paid for while the game died is given when the store tells of it again.</summary>
internal sealed class QiroPassProducts(PremiumPassRepository repository, Lazy<PassReceipts> receipts) : IProductSource
{
    public IEnumerable<InAppModel> Products
    {
        get
        {
            var premium = repository.GetPremiumPassConfigDataModel();
            return ((InAppModel?[])[repository.GetQiroPassConfigDataModel().inAppModel, premium.premiumInAppModel, premium.upgradeInAppModel])
                .OfType<InAppModel>().Where(product => product.id is { Length: > 0 });
        }
    }

    public void Restore(InAppModel product, PlatformPurchase purchase) => receipts.Value.Restore(product.id!);
}
