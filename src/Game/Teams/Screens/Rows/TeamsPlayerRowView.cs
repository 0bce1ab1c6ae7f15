using Oravine.Game.Interface.Widgets.Avatars;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Rows;

/// <summary>A row that shows one player and offers up to two actions.</summary>
public class TeamsPlayerRowView : Element
{
    private readonly PlayerNameStyle _nameStyle = new();
    private Action? _primaryAction, _disabledPrimaryAction, _secondaryAction;

    // Unknown until the look was applied.
    private bool? _primaryAvailable, _secondaryAvailable;
    private bool _shown;

    /// <param name="progress">How far the player has come; none for rows that don't tell.</param>
    protected TeamsPlayerRowView(Label playerName, Label? progress, TeamsAvatarView? avatar, string name = "Player") : base(name)
    {
        (PlayerName, Progress, Avatar) = (playerName, progress, avatar);
        playerName.RichText = false;
    }

    protected Label PlayerName { get; }

    protected Label? Progress { get; }

    protected TeamsAvatarView? Avatar { get; }

    /// <param name="disabledPrimaryAction">Runs in place of the first action while that is unavailable.</param>
    public void Show(
        string name, string progress, string? badge, Action? primaryAction, Action? secondaryAction, bool actionsAvailable, Action? disabledPrimaryAction = null)
    {
        if (!_shown)
        {
            _shown = true;
            OnShown();
        }

        PlayerName.Text = name;
        Progress?.Text = progress;
        (_primaryAction, _disabledPrimaryAction, _secondaryAction) = (primaryAction, disabledPrimaryAction, secondaryAction);
        SetActionsInteractable(actionsAvailable);
    }

    public void ShowAvatar(UserInfo? user, bool isLocalPlayer)
    {
        user = TeamsPlayerDisplayInfo.Resolve(user, isLocalPlayer);
        if (isLocalPlayer && !string.IsNullOrWhiteSpace(user?.NickName))
            PlayerName.Text = user.NickName;
        Avatar?.Show(user, isLocalPlayer);
        _nameStyle.Apply(PlayerName, isLocalPlayer, user?.FrameIndex ?? 0);
    }

    public void SetProfileAction(Action? viewProfile) => Avatar?.SetProfileAction(viewProfile);

    public void Hide()
    {
        if (_shown)
            OnHidden();
        _shown = false;
        SetProfileAction(null);
        (_primaryAction, _disabledPrimaryAction, _secondaryAction) = (null, null, null);
        SetActionsInteractable(false);
    }

    public void SetActionsInteractable(bool available)
    {
        SetPrimaryInteractable(available);
        available &= _secondaryAction != null;
        if (available == _secondaryAvailable)
            return;
        _secondaryAvailable = available;
        ApplySecondaryAvailability(available);
    }

    public void SetPrimaryInteractable(bool available)
    {
        available &= _primaryAction != null;
        if (available == _primaryAvailable)
            return;
        _primaryAvailable = available;
        ApplyPrimaryAvailability(available);
    }

    /// <summary>The first button was pressed.</summary>
    public void View() => (_primaryAvailable == true ? _primaryAction : _disabledPrimaryAction)?.Invoke();

    public void SecondaryAction()
    {
        if (_secondaryAvailable == true)
            _secondaryAction?.Invoke();
    }

    protected virtual void ApplyPrimaryAvailability(bool available) { }

    protected virtual void ApplySecondaryAvailability(bool available) { }

    /// <summary>The row shows a player after it showed none.</summary>
    protected virtual void OnShown() { }

    protected virtual void OnHidden() { }

    protected override void OnActiveChanged()
    {
        base.OnActiveChanged();
        if (IsActive)
            return;
        SetProfileAction(null);
        (_disabledPrimaryAction, _shown, _primaryAvailable, _secondaryAvailable) = (null, false, null, null);
    }
}
