using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Home.Profile;

namespace Oravine.Game.Home.Social.InviteFriends.Popup.Jobs;

/// <summary>Gives a face to each friend who has joined, up to the number that the row has room for.</summary>
public sealed class AvatarCreatorJob(IReadOnlyList<InviteFriendsAvatarComponent> avatars) : InviteFriendsPopupJob<AvatarCreatorData>
{
    private IReadOnlyList<InviteFriendsAvatarComponent> _avatars = [];
    private IPlayerIconService _playerIconService = null!;

    [Inject]
    public void Inject(IPlayerIconService playerIconService) => _playerIconService = playerIconService;

    public IReadOnlyList<InviteFriendsAvatarComponent> GetAvatarComponents() => _avatars;

    public override void Dispose()
    {
        foreach (var avatar in _avatars)
            avatar.Dispose();
    }

    protected override Task Play(AvatarCreatorData data, CancellationToken token)
    {
        _avatars = [.. avatars.Take(Math.Min(data.AvatarCount, Configurations.MaximumAvatarCountToAnimate))];
        foreach (var (index, avatar) in _avatars.Index())
        {
            avatar.SetImage(_playerIconService, CredentialsUtils.RandomizeIconId());
            ((Element)avatar.Owner).Offset = new(Configurations.SpaceBetweenAvatars * index, Configurations.AvatarsVerticalPosition);
        }

        if (_avatars.Count > 0)
            _avatars[0].CloseFadeOutObject();
        return Task.CompletedTask;
    }
}

/// <summary>Lets the faces fly to the bar one after another. It ends with the second one's flight; later ones may still be on their way.</summary>
public sealed class AvatarFlyAnimationJob(ScenarioBase progressBarScale) : InviteFriendsPopupJob<AvatarFlyAnimationData>
{
    private IReadOnlyList<InviteFriendsAvatarComponent> _flying = [];

    public override void Dispose()
    {
        foreach (var avatar in _flying)
            avatar.Dispose();
        progressBarScale.CancelExecutionSafe();
    }

    protected override async Task Play(AvatarFlyAnimationData data, CancellationToken token)
    {
        _flying = data.AvatarComponents;
        if (_flying.Count == 0)
            return;

        var arrived = new TaskCompletionSource();
        await Wait.Frames(Configurations.DelayBeforeAvatarScalesStart, token);
        foreach (var (index, avatar) in _flying.Index())
        {
            Action? callback = index == Math.Min(1, _flying.Count - 1) ? OnBeforeLastAnimationEnd : null;
            avatar.PlayScenarioAsync(index, -Configurations.SpaceBetweenAvatars * index, Configurations.AvatarOffSetFixDuration, token, callback);
            await Delay(Configurations.DelayBetweenAvatarFly, token);
        }

        await arrived.Task.WaitAsync(token);

        void OnBeforeLastAnimationEnd()
        {
            if (!token.IsCancellationRequested)
                progressBarScale.ExecuteSafe();
            arrived.TrySetResult();
        }
    }
}
