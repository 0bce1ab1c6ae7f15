using Oravine.Game.Base.Common;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Events.StreakQuest.Bar;

/// <summary>
/// The reward of a full step in the middle of the display, where the player takes it. The lobby takes no other input
/// meanwhile.
/// </summary>
public sealed class GoldenTileClaimableReward : Element
{
    private readonly GoldTileProgressRewardVisualiser _rewardVisualiser;
    private readonly WinScreenCongratsLetters _winScreenCongratsLetters = new();
    private readonly BigButton _claimButtonImage;
    private Action? _onClaimButtonDown;
    private Action? _newRewardPlacedAction;

    /// <param name="rewardVisualiser">That of the bar, from which the reward comes.</param>
    public GoldenTileClaimableReward(GoldTileProgressRewardVisualiser rewardVisualiser) : base("Claimable reward")
    {
        (_rewardVisualiser, Size, Active) = (rewardVisualiser, new(Display.Width, Display.Height), false);
        IgnoresParentGroups = true;
        _claimButtonImage = new(Text.Of("CLAIM"), OnClaimButtonDown) { Name = "Claim step", Dock = Side.Bottom, Offset = new(0, 420) };
        Content = [_winScreenCongratsLetters, _claimButtonImage];
    }

    public void Activate() => Active = true;

    public void Deactivate() => Active = false;

    /// <summary>Shows the reward that comes next.</summary>
    public void InitializeNewReward(RewardData rewardData) => _rewardVisualiser.Initialize(rewardData);

    public void SetOnNewRewardPlacedAction(Action action) => _newRewardPlacedAction = action;

    public void PrepareForClaimScreen(Action onClaimButtonDown)
    {
        (_onClaimButtonDown, WorldPosition) = (onClaimButtonDown, default);
        Activate();
        _winScreenCongratsLetters.Prepare("REWARD");
        DeactivateButton();
    }

    public void MoveToCenter()
    {
        _winScreenCongratsLetters.Activate(isSoundOn: false);
        _rewardVisualiser.Element.Active = true;
        _rewardVisualiser.MoveToCenter(OnRewardMovedToCenter);
    }

    public void OnRewardMovedToCenter() => ActivateButton();

    public void ActivateButton()
    {
        if (_claimButtonImage.Active)
            return;
        _claimButtonImage.Active = true;
        _claimButtonImage.PopIn();
    }

    public void DeactivateButton() => _claimButtonImage.Active = false;

    public void OnClaimButtonDown()
    {
        DeactivateButton();
        _onClaimButtonDown?.Invoke();
    }

    public void Shrink()
    {
        _rewardVisualiser.Shrink();
        _winScreenCongratsLetters.Deactivate();
        _winScreenCongratsLetters.Alpha = 0;
    }

    public void MoveToProgressBarPosition() => _rewardVisualiser.MoveToProgressBarPosition(OnRewardReachedProgressBarPosition);

    public void OnRewardReachedProgressBarPosition()
    {
        Container.Root?.TryResolve<IVibrationManager>()?.VibrateIntermediate();
        _newRewardPlacedAction?.Invoke();
        ActivateProgressBarReward();
    }

    public void ActivateProgressBarReward()
    {
        Deactivate();
        _rewardVisualiser.Element.Active = true;
        _rewardVisualiser.PlayReachParticle();
    }
}
