using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Platform;
using Oravine.Game.Economy.Store.Purchases;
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
        bind.Single<PremiumPassReceipt>().AsInterfacesAndSelf();
        bind.Single<QiroPassStatSender>();
        bind.Single<QiroPassAnimationService>().AsInterfaces();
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

/// <summary>The cups that a won level brings: the fewer attempts, the more.</summary>
internal sealed class QiroPassLevelCups(QiroPassController pass, IReadOnlyLevelAttemptNumber attempts) : IQiroPassCups, IDynamicX2Reward
{
    public QiroPassCupReward ClaimForLevel(int multiplier)
    {
        var cups = new QiroPassCupReward(QiroPassController.GetClaimableCupsAccordingToRetryCountInLevel(attempts.GetLevelAttemptNumber()), multiplier);
        cups.Apply();
        return cups;
    }

    public void ShowIfActive(DynamicX2RewardContainer icons)
    {
        if (pass.IsActive())
            icons.ActivateQiroPass();
    }
}

/// <summary>The pass as the store and the fail screen offer it.</summary>
internal sealed class QiroPassOffer(QiroPassController pass, PremiumPassRepository repository, PremiumPassPurchaseService premium) : IQiroPassOffer
{
    public InAppModel InAppModel => repository.GetQiroPassConfigDataModel().inAppModel ?? new();

    public bool IsEligibleForPurchase() => pass.IsEligibleForPurchase();

    public bool IsPurchased() => pass.IsPurchased();

    public bool IsPremiumPassEnabled() => pass.IsPremiumPassEnabled();

    public InAppModel GetCurrentPremiumModel() => premium.GetCurrentPremiumModel();

    public bool IsAvailableToUseForFreePremium() => pass.IsAvailableToUseForFreePremium();

    public void OpenPurchasePopupFromFailScreen() => OpenPurchasePopUp(onComplete: null, QiroPassPurchasePopUpOpenReason.FailScreen, OpenStoreReason.AreYouSure);

    public void OpenPurchasePopUp(Action? onComplete, QiroPassPurchasePopUpOpenReason reason, OpenStoreReason? openStoreReason) =>
        new OpenQiroPassPurchasePopUpCommand(onComplete, reason, openStoreReason).Execute();
}

/// <summary>The three products of the pass. One that was paid for while the game died is given when the store tells of it again.</summary>
internal sealed class QiroPassProducts(PremiumPassRepository repository, Container services) : IProductSource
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

    public void Restore(InAppModel product, PlatformPurchase purchase)
    {
        if (repository.HasProductId(product.id!))
            services.Create<PremiumPassPurchaseCompletedCommand>().Execute();
        else
            services.Resolve<QiroPassController>().ActivatePremiumWithInApp();
    }
}
