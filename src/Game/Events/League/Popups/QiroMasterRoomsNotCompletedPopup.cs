/*
 * Shows one of three messages to a player at the end of the levels: go on, join the league or take
 * its reward. All three faces are built once, and Activate shows the one named in the arguments
 * and hides the others. Each face's button closes the screen, and only the join button does more,
 * by sending the signal that starts the entry flow. What follows the other two is left to the
 * opener's completion callback.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Events.League.Popups;

/// <summary>The three faces of the pop-up.</summary>
public enum QiroMasterRoomsNotCompletedPopupType
{
    /// <summary>All levels are won.</summary>
    Default = 0,

    Join = 1,
    Claim = 2,
}

/// <summary>
/// Carries the face to show and the callback for the opener, which the base class takes.
/// </summary>
public sealed class QiroMasterRoomsNotCompletedArguments(QiroMasterRoomsNotCompletedPopupType popupType, Action? onCompleteAction)
    : ScreenArguments(onCompleteAction)
{
    public QiroMasterRoomsNotCompletedPopupType PopupType => popupType;
}

/// <summary>Offers a player at the end of the levels to go on, to join the league or to take what it has paid.</summary>
public sealed class QiroMasterRoomsNotCompletedPopup : PopUp
{
    public const string Name = "QiroMasterRoomsNotCompletedPopup";

    private const string DefaultJoinInfoTranslationKey = "OV_ELIGIBLE_EVENT_POP_UP_CASE";
    private const string RemoveRoomJoinInfoTranslationKey = "OV_ELIGIBLE_EVENT_POP_UP_ROOMREMOVED";

    private readonly Column _continueView, _joinView, _claimView;
    /// <summary>
    /// Kept as a field, unlike the texts of the other faces, because its wording depends on a
    /// setting and is written anew at each activation.
    /// </summary>
    private readonly Label _joinInfoText = MessageLayout.Message();

    private QiroMasterRoomsNotCompletedPopup()
    {
        _continueView = Face("Continue", "icons/crown", MessageLayout.Message(Text.Of("LEAGUE_LEVELS_COMPLETED")), "CONTINUE", OnContinueButtonDown);
        _joinView = Face("Join", "icons/league", _joinInfoText, "LEAGUE_JOIN", OnEnterButtonDown);
        _claimView = Face("Claim", "icons/cup-grand", MessageLayout.Message(Text.Of("LEAGUE_CLAIM_INFO")), "LEAGUE_CLAIM", OnExitButtonDown);
    }

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        // Arguments of another type, or none at all, lead to the face for continuing.
        UpdateView((screenArguments as QiroMasterRoomsNotCompletedArguments)?.PopupType ?? QiroMasterRoomsNotCompletedPopupType.Default);
    }

    // The screen calls the opener back as it closes.

    public void OnContinueButtonDown() => OnCloseButtonDown();

    /// <summary>Leads on to the gate.</summary>
    public void OnEnterButtonDown()
    {
        // The pop-up is closed before the signal goes out, so that whatever the entry flow opens
        // does not meet this pop-up still in front.
        OnCloseButtonDown();
        SignalBus.Get<EnterQiroMasterFlowSignal>().Invoke(EnterQiroMastersFlowStep.LobbyButtonClicked);
    }

    /// <summary>
    /// Claims nothing itself. It only closes the screen, so the opener has to do the claiming in
    /// its callback.
    /// </summary>
    public void OnExitButtonDown() => OnCloseButtonDown();

    private static Column Face(string name, string icon, Label text, string button, Action onClick) =>
        new(52, name) { Content = [MessageLayout.Icon(icon), text, new BigButton(Text.Of(button), onClick)] };

    private void UpdateView(QiroMasterRoomsNotCompletedPopupType type)
    {
        // Exactly one face is active for the defined types; a new type needs its own face and line
        // here, or the pop-up would show none.
        _continueView.Active = type == QiroMasterRoomsNotCompletedPopupType.Default;
        _joinView.Active = type == QiroMasterRoomsNotCompletedPopupType.Join;
        _claimView.Active = type == QiroMasterRoomsNotCompletedPopupType.Claim;
        // Read at each activation, so a changed room condition shows the next time the pop-up
        // opens.
        _joinInfoText.Text = Text.Of(GameSettingsData.RemoveRoomConditionFromQiroMasters ? RemoveRoomJoinInfoTranslationKey : DefaultJoinInfoTranslationKey);
    }

    [Template(UIData.TemplateFolder + Name), UIScreen]
    private static SceneObject Build()
    {
        var popUp = new QiroMasterRoomsNotCompletedPopup();
        return MessageLayout.BuildWithScenery(
            popUp, Name, Text.Of("LEAGUE_NAME"), popUp.OnCloseButtonDown, "headers/league", [popUp._continueView, popUp._joinView, popUp._claimView]);
    }
}
