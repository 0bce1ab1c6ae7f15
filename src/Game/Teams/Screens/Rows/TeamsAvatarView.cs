using Oravine.Game.Home.Profile;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Rows;

/// <summary>A player's picture. With an action, a tap on it opens the player's profile.</summary>
public sealed class TeamsAvatarView : Element, IPointerClick
{
    private readonly AvatarDisplayer _avatar;
    private (int, int, string?, string?, string?, string?, bool)? _appearance;
    private Action? _viewProfile;

    public TeamsAvatarView(float size) : base("Avatar")
    {
        (Size, MinSize, Tappable) = (new(size), new(size), false);
        Add(AvatarDisplayer.Make(size, out _avatar));
    }

    public void Show(UserInfo? user, bool isLocalPlayer)
    {
        var appearance = (
            user?.AvatarId ?? 0, user?.FrameIndex ?? 0, SafeAddress(user?.SocialAvatarUrl), user?.AvatarIconId, user?.AvatarFrameId, user?.AvatarBadgeId,
            isLocalPlayer);
        if (appearance == _appearance)
            return;
        _appearance = appearance;
        var (icon, frame, url, iconId, frameId, badgeId, _) = appearance;
        _avatar.Initialize(icon, frame, url, isLocalPlayer, badgeId, iconId, frameId);
    }

    public void SetProfileAction(Action? viewProfile) => (_viewProfile, Tappable) = (viewProfile, viewProfile != null);

    public void SetVisible(bool visible) => Active = visible;

    public void OnPointerClick(PointerEvent e)
    {
        if (!e.IsDragging)
            _viewProfile?.Invoke();
    }

    protected override void OnActiveChanged()
    {
        base.OnActiveChanged();
        if (!IsActive)
            SetProfileAction(null);
    }

    // Other players choose the address.
    private static string? SafeAddress(string? url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var address) && address.Scheme == Uri.UriSchemeHttps ? url : null;
}
