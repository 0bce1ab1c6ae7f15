using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Home.Social.InviteFriends.Popup;

/// <summary>The face of a friend who has joined. Its scenario flies it to the bar, and calls when the flight begins and ends.</summary>
public sealed class InviteFriendsAvatarComponent(AsyncImage avatarImage, Element offsetParent, Element fadeOutObject) : Component, IDisposable
{
    private CancellationToken _cancellationToken;
    private float _offsetX;
    private float _duration;
    private int _index;

    public required ScenarioBase FlyScenario { get; init; }

    public required ScenarioBase PunchParticles { get; init; }

    public void SetImage(IPlayerIconService playerIconService, int id) => avatarImage.Load(playerIconService.GetPlayerAvatarAsset(id));

    /// <param name="index">The avatar's place in its row.</param>
    /// <param name="offSetX">Where it slides to on its way, so that the whole row arrives at one point.</param>
    public void PlayScenarioAsync(int index, float offSetX, float duration, CancellationToken cancellationToken, Action? callback)
    {
        (_index, _offsetX, _duration, _cancellationToken) = (index, offSetX, duration, cancellationToken);
        Play(callback).Forget(InviteFriendsConst.InviteFriendsErrorTag);
    }

    public void OnFlyAnimationStart() =>
        offsetParent.SlideTo(offsetParent.Offset with { X = _offsetX }, _duration).Finished(_cancellationToken).Forget(InviteFriendsConst.InviteFriendsErrorTag);

    public void OnFlyAnimationEnd()
    {
        if (_index % 2 == 0)
            PunchParticles.ExecuteSafe();
    }

    public void CloseFadeOutObject() => fadeOutObject.Active = false;

    public void Dispose()
    {
        FlyScenario.CancelExecutionSafe();
        PunchParticles.CancelExecutionSafe();
        Tweens.Kill(offsetParent);
    }

    private async Task Play(Action? callback)
    {
        await FlyScenario.ExecuteCommands();
        callback?.Invoke();
    }
}
