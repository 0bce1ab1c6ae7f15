using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards.Multiplier;

public sealed class RewardMultiplierService(
    ISaveLoadData<RewardMultiplierDataModel> dataModel, ITimeProvider time, Lazy<IGenericRewardAssetsService> rewardAssetsService,
    Lazy<RewardMultiplierStatSender> stats, Lazy<ILevelAnalyticsService> analytics) : IRewardMultiplierService
{
    private bool _shouldMultiplyRewards;

    public void ApplyMultiplier(TimeSpan duration)
    {
        var (model, now) = (dataModel.Load(), time.ServerTimeDate);
        (model.endDateTime, model.lastUsedDateTime) = ((HasMultiplier() ? model.endDateTime : now) + duration, now);
        dataModel.Save(model);
        stats.Value.SendClaimStat(duration, model.endDateTime);
        analytics.Value.SendClaimRewardMultiplierStat(duration, model.endDateTime);
        SignalBus.Get<MultiplierRewardClaimedSignal>().Invoke();
    }

    public int GetMultiplier() => _shouldMultiplyRewards ? 2 : 1;

    public int GetDynamicCurrencyMultiplier(string? currencyName) =>
        _shouldMultiplyRewards && rewardAssetsService.Value.GetDynamicCurrencyMultiplierSetting(currencyName) ? 2 : 1;

    public void StartLevel() => _shouldMultiplyRewards = HasMultiplier();

    public void ContinueLevel(bool isMultiplied) => _shouldMultiplyRewards = isMultiplied;

    public void EndLevel() => _shouldMultiplyRewards = false;

    public bool TryGetRemainingSeconds(out TimeSpan remaining)
    {
        var (model, now) = (dataModel.Load(), time.ServerTimeDate);
        var isRunning = now >= model.lastUsedDateTime && model.endDateTime > now;
        remaining = isRunning ? model.endDateTime - now : TimeSpan.Zero;
        return isRunning;
    }

    public bool HasMultiplier() => TryGetRemainingSeconds(out _);

    public bool ShouldMultiplyLevelRewards() => _shouldMultiplyRewards;
}

[RootInstaller]
public sealed class RewardMultiplierServiceInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<RewardMultiplierService>().AsInterfaces();
        bind.Single<RewardMultiplierStatSender>();
    }
}
