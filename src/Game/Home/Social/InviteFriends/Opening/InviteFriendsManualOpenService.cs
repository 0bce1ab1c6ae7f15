/*
 * Answers requests to open the main pop-up or the native share dialog. Normally the pop-up goes
 * through the lobby's queue as an action, and the caller waits for that action's answer. While the
 * lobby tutorial runs, it is shown directly instead, and TutorialPopupClosed tells the tutorial's
 * action when it has closed. Signals switch between the two ways, so InitializeAsync must run
 * before the tutorial is displayed.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Localization;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Home.Social.InviteFriends.Popup;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Home.Social.InviteFriends.Opening;

/// <summary>Opens the main pop-up, or hands on the link, when the player or another feature asks for it.</summary>
public sealed class InviteFriendsManualOpenService(
    IPopupService popupService, IInviteFriendsService inviteFriendsService, IActionSequencerService actionSequencerService, IInviteFriendsController inviteFriendsController)
    : IService
{
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Kept apart from the other subscriptions because it is cleared as soon as the tutorial has
    /// been displayed, while those last until DeinitializeAsync.
    /// </summary>
    private readonly Subscriptions _tutorial = new();
    /// <summary>
    /// False from the display of the tutorial until the signal that its action is completed.
    /// </summary>
    private bool _useActionForMainPopup = true;

    /// <summary>Ends when the pop-up to which the tutorial has led is closed; at once when there is none.</summary>
    public Task TutorialPopupClosed { get; private set; } = Task.CompletedTask;

    public Task InitializeAsync()
    {
        _tutorial.On(SignalBus.Get<LobbyTutorialDisplayedSignal>(), OnLobbyTutorialDisplayed);
        _subscriptions
            .On(SignalBus.Get<InviteFriendsTutorialActionCompletedSignal>(), () => _useActionForMainPopup = true)
            .On(SignalBus.Get<OpenInviteFriendsDialogSignal>(), TryOpenNativeDialog);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _tutorial.Clear();
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    /// <summary>Ends when the pop-up stands; false when it can't be shown.</summary>
    public async Task<bool> TryShowMainPopupAsync(string impressionSource)
    {
        // Checked before the choice of way, so a missing asset gives false at once and nothing is
        // queued.
        if (!inviteFriendsService.IsFeatureAvailable() || !inviteFriendsController.TryGetMainPopupAsset(out var asset))
            return false;
        if (!_useActionForMainPopup)
            return inviteFriendsController.CreatePopupData(RequestFrom.UserClick, impressionSource) is { } data && await ShowInTutorial(asset, data);

        var isOpen = new TaskCompletionSource<bool>();
        actionSequencerService.AddAction(SequenceKind.Lobby, new InviteFriendsManualMainPopupGameAction(InviteFriendsConst.DefaultPriority, impressionSource, isOpen));
        // The action answers true once the pop-up stands and false from its Dispose, so this can
        // wait as long as the queue takes to reach it.
        return await isOpen.Task;
    }

    /// <summary>For a player who has asked in vain.</summary>
    public void TellWhyNot() => UIContainer.Instance?.ScreenManager.OpenScreen("GeneralErrorPopUp", new GenericErrorPopUpArguments(null, SomethingWentWrongPopUpType.InviteFriends)
    {
        Message = inviteFriendsService.IsFeatureAvailable() && !inviteFriendsService.IsUnlockLevelPassed()
            ? Text.Of("INVITE_FRIENDS_FROM_LEVEL", "You can invite friends from level {0} on.", inviteFriendsService.GetUnlockLevel()) : (Text?)null,
    });

    private async Task<bool> ShowInTutorial(IAsset asset, InviteFriendsMainPopupData data)
    {
        // The task is published before the pop-up is loaded, so the tutorial's action already
        // finds it pending if the settings close in the meantime.
        var closed = new TaskCompletionSource();
        TutorialPopupClosed = closed.Task;
        if (await popupService.ShowAsync(asset, data) is not { IsClosed: false } view)
        {
            // Reached when nothing was shown or the pop-up has already closed. The task must end
            // here too, or the tutorial's action would wait on it until interrupted.
            closed.SetResult();
            return false;
        }

        view.OnClosed += () => closed.TrySetResult();
        return true;
    }

    // The tutorial's own action waits in the lobby's queue until the settings have closed, so nothing queued would come to its turn.
    private void OnLobbyTutorialDisplayed(string id)
    {
        if (id != InviteFriendsConst.InviteFriendsTutorialId)
            return;
        _useActionForMainPopup = false;
        // The switch is made once; after this, a further display of the tutorial doesn't change
        // the way until the service is initialized again.
        _tutorial.Clear();
    }

    private void TryOpenNativeDialog(string source)
    {
        if (!inviteFriendsService.IsFeatureAvailable() || !inviteFriendsService.TryGetInviteFriendsData(out var data))
            return;
        NativeShareExtension.ShareWithNative(
            data.InviteFriendsMergedInfo.InviteUrl ?? "", LocalizationUtil.GetTranslationOrDefault("invite_friends_sharing_prefix_text", "Join me playing Oravine Vale!"));
        SignalBus.Get<InviteFriendsShareDialogOpenSignal>().Invoke(source);
    }
}
