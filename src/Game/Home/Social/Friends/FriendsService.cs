using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Home.Social.Friends;

public sealed record GetFriendsPayload(
    [property: JsonProperty("myHashedUserId")] string? MyHashedUserId, [property: JsonProperty("friends")] List<FriendDataModel>? FriendsDataModels);

/// <summary>Asks for the player's friends whenever they may have changed, and keeps the last list.</summary>
public sealed class FriendsService(IWebsocketRequestService requestService, IWebSocketChannelService channel, IConfigDefaultsService configDefaults)
    : IFriendsService, IListener
{
    public const string FriendsServiceTopic = "getFriends";
    public const string FriendsServiceAction = "getFriends";

    private List<FriendDataModel> _friends = [];

    public IReadOnlyList<FriendDataModel> FriendsDataModels => _friends;

    public string? MyHashedUserId { get; private set; }

    public void Listen(Subscriptions signals) => signals
        .On<OnAuthenticationFinishedSignal>(RequestFriendsListUpdate)

        // A start without a line has asked for nothing.
        .On<OfflineModeSyncSignal>(RequestFriendsListUpdate)
        .On<RequestFriendsRefreshSignal>(RequestFriendsListUpdate)
        .On(SignalBus.Get<AuthButtonCompletedSignal>(), OnSignedIn)
        .On(SignalBus.Get<OnApplicationPauseSignal>(), OnApplicationPause)
        .On<PreLevelWinSignal>(RequestFriendsListUpdate)
        .OnTopic<GetFriendsPayload>(channel, FriendsServiceTopic, OnMessageReceived);

    public bool TryGetFriend(string? hash, [NotNullWhen(true)] out FriendDataModel? friend) =>
        (friend = _friends.Find(each => each.HashedUserId == hash)) != null;

    private void RequestFriendsListUpdate() => requestService.Send(FriendsServiceTopic, FriendsServiceAction, payload: null);

    private void OnSignedIn(AuthProviders provider, bool isSuccess)
    {
        if (provider == AuthProviders.Facebook && isSuccess)
            RequestFriendsListUpdate();
    }

    private void OnApplicationPause(bool isPaused)
    {
        if (!isPaused && configDefaults.GetToggle("request_friends_on_return_from_background", false))
            RequestFriendsListUpdate();
    }

    private void OnMessageReceived(GetFriendsPayload payload)
    {
        MyHashedUserId = payload.MyHashedUserId;
        _friends = payload.FriendsDataModels ?? _friends;
        SignalBus.Get<UpdateFriendsLeaderboardSignal>().Invoke(_friends);
    }
}

[RootInstaller]
public sealed class FriendsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<FriendsService>().As<IService>();
        bind.Single<FriendsService>().As<IFriendsService>().UnlessBound();
    }
}
