using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Popups;

/// <summary>The pop-ups over the teams' page, and the question whether an action is really wanted.</summary>
/// <param name="pageToken">Ends with the page; none while no page is open.</param>
/// <param name="canAct">Whether the page may run an action now.</param>
/// <param name="role">The player's role in the team, for reports.</param>
public sealed class TeamsScreenPopupController(
    IPopupService popupService, Func<CancellationToken?> pageToken, Func<bool> canAct, Func<string> role, Action<TeamsFloatingMessage> showError)
{
    public const string AssetFolder = "Teams/";

    private const string ConfirmationSlot = "confirmation";

    private readonly TeamsPopupLoader _popups = new(popupService);
    private Action? _confirmationAction;
    private TeamsAYSState? _confirmationState;
    private string? _confirmationAnalyticsAction, _confirmationTeamId, _confirmationOperationId;

    /// <summary>From the moment it begins to load.</summary>
    public bool HasConfirmation => _popups.HasPopup(ConfirmationSlot);

    /// <summary>Whether a pop-up stands that wants the lobby's bar below it.</summary>
    public bool HasMenuVisiblePopup => _popups.HasOpenPopupExcept(_confirmationState == TeamsAYSState.Leave ? ConfirmationSlot : null);

    /// <summary>Never fails: the player is told instead.</summary>
    public async Task LoadPopup<T>(string slot, string asset, Action<T> initialize) where T : TeamsPopupView
    {
        if (pageToken() is not { } token)
            return;
        try
        {
            if (await _popups.OpenAsync(slot, new ResourceAsset(AssetFolder + asset), initialize, token))
                return;
        }
        catch (OperationCanceledException)
        {
            return;
        }
        catch (Exception failure)
        {
            Log.Exception(failure, "Teams");
        }

        if (!token.IsCancellationRequested)
            showError(new(TeamsFloatingTextId.GenericFailure));
    }

    public void Close(string slot) => _popups.Close(slot);

    public void CloseAll()
    {
        CloseConfirmation();
        _popups.CloseAll();
    }

    /// <summary>Asks before an action. Its words belong to the state.</summary>
    public void ShowConfirmation(
        TeamsAYSState state, Action action, string? analyticsAction = null, string? teamId = null, string? operationId = null,
        string? playerName = null, int playerFrameIndex = 0) =>
        ShowConfirmation(null, "", action, analyticsAction, teamId, operationId, state, playerName, playerFrameIndex);

    /// <param name="title">In English, as is the message.</param>
    /// <param name="configure">Fills in what else the pop-up shows.</param>
    public void ShowConfirmation(
        string? title, string message, Action action, string? analyticsAction, string? teamId, string? operationId,
        TeamsAYSState? state = null, string? playerName = null, int playerFrameIndex = 0, Action<TeamsConfirmationPopupView>? configure = null)
    {
        CloseConfirmation();
        _confirmationState = state;
        LoadPopup<TeamsConfirmationPopupView>(ConfirmationSlot, state == null ? "SwitchTeamPopup" : "TeamsAYSPopup", Prepare).Forget();

        void Prepare(TeamsConfirmationPopupView view)
        {
            view.Bind(Confirm, CloseConfirmation, CloseConfirmation);
            (_confirmationAnalyticsAction, _confirmationTeamId, _confirmationOperationId) = (analyticsAction, teamId, operationId);
            TrackConfirmation("opened");
            _confirmationAction = action;
            if (view is TeamsAYSPopupView question && state is { } known)
            {
                question.ShowState(known, playerName, playerFrameIndex);
            }
            else
            {
                view.ConfirmationText.RichText = false;
                if (title != null)
                    view.ConfirmationTitle.Text = TeamsText.Get(title);
                view.ConfirmationText.Text = TeamsText.Get(message);
            }

            configure?.Invoke(view);
        }
    }

    public void Confirm()
    {
        var action = _confirmationAction;
        if (!canAct())
        {
            CloseConfirmation();
            return;
        }

        _confirmationAnalyticsAction = null;
        CloseConfirmation();
        if (canAct())
            action?.Invoke();
    }

    public void CloseConfirmation()
    {
        TrackConfirmation(TeamsAnalytics.Cancelled);
        (_confirmationAnalyticsAction, _confirmationTeamId, _confirmationOperationId) = (null, null, null);
        (_confirmationAction, _confirmationState) = (null, null);
        _popups.Close(ConfirmationSlot);
    }

    private void TrackConfirmation(string confirmation)
    {
        if (_confirmationAnalyticsAction is { } action)
            TeamsAnalytics.TrackConfirmation(action, _confirmationTeamId, role(), _confirmationOperationId!, confirmation);
    }
}
