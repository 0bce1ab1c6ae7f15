using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.League;
using Oravine.Game.Play.Lives;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>Gives what a premium purchase has brought: the tier alone, with the pass, or with a pass that tickets pay for.</summary>
public sealed class PremiumPassPurchaseCompletedCommand(QiroPassController pass, PremiumPassPurchaseService premium, Container services) : ICommand
{
    public void Execute()
    {
        // A week that was collected would take the premium tier, but no tickets for it.
        if (!pass.CanBeActivated)
            return;

        // Saving the purchase changes both.
        var (isPassFree, state) = (pass.IsAvailableToUseForFreePremium(), premium.GetPremiumPassPurchaseState());
        services.Create<SavePremiumPassToUserDataCommand>().Execute();
        if (isPassFree)
            services.Create<PurchasePremiumAndFreePassCommand>().Execute();
        else if (state == PremiumPassPurchaseState.Upgrade)
            services.Create<UpgradePremiumPassCommand>().Execute();
        else
            services.Create<PurchasePremiumAndQiroPassCommand>().Execute();
    }
}

/// <summary>Records the premium tier, and the pass if it was bought with it.</summary>
public sealed class SavePremiumPassToUserDataCommand(
    QiroPassController pass, PremiumPassPurchaseService premium, IQiroMasterLeaderboards leaderboards) : ICommand
{
    public void Execute()
    {
        if (premium.GetPremiumPassPurchaseState() == PremiumPassPurchaseState.NotPurchased && !pass.IsAvailableToUseForFreePremium())
            pass.ActivatePremiumWithInApp();
        premium.PurchasePremium();
        leaderboards.UpdateLeaderBoardWithoutWaitingResponse();
    }
}

/// <summary>Lives come back as fast, and as many find room, as the premium tier promises.</summary>
public sealed class GivePremiumPassGiftIfPurchasedCommand(PremiumPassRepository repository, LifeSystemManager lives) : ICommand
{
    public void Execute()
    {
        if (!repository.IsPremiumPassEnable() || !repository.IsPremiumPassPurchased())
            return;
        lives.RefreshMaxLifeCount();
        if (repository.GivenRefillSeconds is { } seconds)
            LifeSystemData.LifeRefillDurationInSeconds = seconds;
    }
}

/// <summary>The premium tier ends with its week.</summary>
public sealed class CompletePremiumPassCommand(PremiumPassRepository repository, LifeSystemManager lives) : ICommand
{
    private const int LiveRefillDuration = 1800;

    public void Execute()
    {
        LifeSystemData.LifeRefillDurationInSeconds = LiveRefillDuration;
        repository.CompletePremiumPass();
        repository.FetchConfigData();
        lives.RefreshMaxLifeCount();
    }
}
