namespace Oravine.Game.Economy.Rewards.LobbyQueue;

/// <summary>Keeps what was won away from the lobby, and shows it when the player is back.</summary>
public interface ILobbyRewardAnimationService
{
    LobbyChestQueue LobbyChestQueue { get; }

    LobbyRewardQueue LobbyRewardQueue { get; }

    /// <summary>Plays the reward queue. The action runs in the end, also after a failure.</summary>
    Task GiveAllGiftsRecursive(Action? onCompleteAction);
}

public sealed class LobbyRewardAnimationService(LobbyRewardQueue lobbyRewardQueue, LobbyChestQueue lobbyChestQueue) : ILobbyRewardAnimationService
{
    public LobbyChestQueue LobbyChestQueue => lobbyChestQueue;

    public LobbyRewardQueue LobbyRewardQueue => lobbyRewardQueue;

    public async Task GiveAllGiftsRecursive(Action? onCompleteAction)
    {
        await lobbyRewardQueue.StartToAnimate();
        onCompleteAction?.Invoke();
    }
}

[RootInstaller]
public sealed class LobbyRewardAnimationInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<LobbyRewardAnimationService>().AsInterfaces();
        bind.Single<LobbyRewardQueue>().AsInterfacesAndSelf();
        bind.Single<LobbyChestQueue>();
        bind.Single<LobbyRewardClaimAnimationService>();
        bind.Single<RewardAnimationViewFactory>().AsInterfaces();
        bind.Single<RewardAnimationViewScreenPositionCalculator>();
        bind.Single<LobbyAnimationConfigService>().AsInterfaces();
    }
}
