using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards;

/// <summary>How a lost attempt can be played on.</summary>
public enum RewardedBoosterState
{
    WithCoin = 0,

    /// <summary>The first time in an attempt for a video, then for coins.</summary>
    Mix = 1,
    WithRewarded = 2,
}

public sealed class RewardedBoostersConfigDataModel : DataModel
{
    public RewardedBoosterState playOn;
}

public sealed class RewardedBoostersConfigData : ConfigurationData<RewardedBoostersConfigDataModel, RewardedBoostersConfigData>;

/// <summary>Tells when a play-on is offered for a video.</summary>
public interface IRewardedBoostersService
{
    /// <param name="playCount">1, and one more for each video that was watched for a play-on in this attempt.</param>
    bool ShouldShowRewardedPlayOn(int playCount);

    bool ShouldShouldRewardedPlayOnOneTime();
}

public sealed class RewardedBoosterService(ISaveLoadData<RewardedBoostersConfigDataModel> config) : IRewardedBoostersService
{
    public bool ShouldShowRewardedPlayOn(int playCount) => config.Load().playOn switch
    {
        RewardedBoosterState.Mix => playCount < 2,
        RewardedBoosterState.WithRewarded => true,
        _ => false,
    };

    public bool ShouldShouldRewardedPlayOnOneTime() => config.Load().playOn == RewardedBoosterState.Mix;
}

/// <summary>Counts the play-ons of the running attempt that were earned with a video.</summary>
public sealed class RewardedBoostersModule(IRewardedBoostersService rewardedBoostersService) : IListener
{
    private int _playOnCount = 1;

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<LevelStartSignal>(), Initialize);

    public void Initialize() => _playOnCount = 1;

    public void UsePlayOn() => _playOnCount++;

    /// <summary>The first play-on is for a video, and does not make the next one dearer.</summary>
    public bool ShouldDecreaseOneRevive() => rewardedBoostersService.ShouldShouldRewardedPlayOnOneTime();

    /// <summary>The next play-on is for a video.</summary>
    public bool ShouldShowRewardedInterForPlayOn() => rewardedBoostersService.ShouldShowRewardedPlayOn(_playOnCount);
}

[RootInstaller]
public sealed class RewardedBoostersInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<RewardedBoosterService>().AsInterfaces();
        bind.Single<RewardedBoostersModule>().AsInterfacesAndSelf();
    }
}
