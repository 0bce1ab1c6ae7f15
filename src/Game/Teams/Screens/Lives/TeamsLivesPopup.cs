using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Teams.Screens.Page;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Teams.Screens.Lives;

/// <param name="onLivesGained">What waits for a life.</param>
public sealed class TeamsLivesPopupArguments(Action? onLivesGained, string source) : ScreenArguments
{
    public Action? OnLivesGained { get; } = onLivesGained;

    public string Source { get; } = source;
}

/// <summary>The lives that team mates gave. The player takes them one by one, and can ask for more.</summary>
public sealed partial class TeamsLivesPopup : PopUp
{
    public const string Name = "TeamsLivesPopup";

    private CancellationTokenSource? _lifetime;
    private Action? _resume;
    private string _source = "";
    private bool _closing;
    private bool _requesting;

    public static bool IsPossible => Lives.IsAvailable;

    private static ITeamsLivesService Lives => QiroApplication.RootContainer.Resolve<ITeamsLivesService>();

    private static ITeamsService Teams => QiroApplication.RootContainer.Resolve<ITeamsService>();

    private static bool HasAllLives => LifeSystemData.IsLivesFull() || LifeSystemData.IsInLimitlessLife();

    /// <summary>Whether the pop-up is open now.</summary>
    /// <param name="onLivesGained">Called once the pop-up has closed because a life was taken.</param>
    /// <param name="trackOpen">Whether the opening is reported.</param>
    public static bool TryOpen(Action? onLivesGained, string source, bool trackOpen)
    {
        if (!IsPossible || UIContainer.Instance is not { } root)
            return false;
        if (root.ScreenManager.IsScreenActive(Name))
            return true;

        if (trackOpen)
            TrackClick("open_help_received", "none", source);
        root.ScreenManager.OpenScreen(Name, new TeamsLivesPopupArguments(onLivesGained, source));
        return true;
    }

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        OnClosing();
        (_closing, _requesting, _lifetime) = (false, false, new());
        (_resume, _source) = screenArguments is TeamsLivesPopupArguments arguments ? (arguments.OnLivesGained, arguments.Source) : (null, "out_of_lives");
        _status.Text = "";
        Subscriptions.Until(_lifetime.Token).On(add => Lives.Changed += add, remove => Lives.Changed -= remove, Render);
        base.Activate(screenArguments);

        if (Lives.IsAvailable)
            TeamsAnalytics.TrackLives("teams_lives_bank_impression", ("source", _source));
        _donations.JumpTo(0);
        Tick(_lifetime.Token).Forget();
        Refresh(_lifetime.Token).Forget();
    }

    public override void OnCloseButtonDown()
    {
        if (_closing)
            return;
        TrackClick("close_bank", "none", _source);
        CloseAutomatically();
    }

    protected override void OnClosing() => _lifetime = _lifetime.CancelAndDispose();

    protected override void OnDestroy()
    {
        OnClosing();
        base.OnDestroy();
    }

    private static void TrackClick(string action, string reason, string source) =>
        TeamsAnalytics.TrackLives("teams_lives_action_clicked", ("action", action), ("reason", reason), ("source", source));

    private static void Warn(TeamsFloatingMessage message) => UIContainer.Instance?.WarningNotificationManager.WarnTeamsMessage(message);

    private void Collect(string donationId)
    {
        if (_closing)
            return;
        if (Lives.Collect(donationId, _source, null) > 0)
        {
            EventManager.InvokeHeartArrived();
            _status.Text = TeamsText.Get("Life added!");
            if (_resume != null)
                Finish().Forget();
            else
                Render();
        }
        else if (HasAllLives)
        {
            Warn(new(TeamsFloatingTextId.LivesFull));
        }
    }

    private void Request()
    {
        if (_requesting || _closing || !Lives.IsAvailable || _lifetime == null)
            return;
        if (!Teams.IsInTeam)
        {
            TrackClick("request", "not_in_team", _source);

            // The teams have their page in the lobby. Players in a level would not see it open behind that.
            if (ServiceLocator.Get<IGameStateManager>() is { IsInLevel: true })
                Warn(new(TeamsFloatingTextId.LivesJoinRequired));
            else
                OpenTeams().Forget();
        }
        else if (Lives.BankFullMax is { } most)
        {
            Warn(new(TeamsFloatingTextId.LivesBankFull, most));
        }
        else if (Lives is { CanRequest: true, IsConnected: true })
        {
            Request(_lifetime.Token).Forget();
        }
    }

    private async Task Request(CancellationToken token)
    {
        _requesting = true;
        UpdateCounters();
        try
        {
            var result = await Lives.RequestAsync(token, _source);
            token.ThrowIfCancellationRequested();
            Warn(result.Success ? new(TeamsFloatingTextId.LivesRequestSent)
                : Lives.BankFullMax is { } most ? new(TeamsFloatingTextId.LivesBankFull, most)
                : new TeamsFloatingMessages().LivesError(result.Error, result.ErrorMessage));
            Render();
        }
        catch (Exception e) when (e is not OperationCanceledException && !token.IsCancellationRequested)
        {
            Log.Exception(e, TeamsService.LogTag);
            Warn(new(TeamsFloatingTextId.LivesRequestFailed));
        }
        finally
        {
            // A pop-up that was opened again meanwhile has a request of its own.
            if (!token.IsCancellationRequested)
            {
                _requesting = false;
                UpdateCounters();
            }
        }
    }

    private async Task OpenTeams()
    {
        _resume = null;
        await Finish();
        TeamsScreen.OpenFromLeaderboard(null, join: false, "lives_bank");
    }

    private async Task Refresh(CancellationToken token)
    {
        try
        {
            await Lives.RefreshAsync(token);
        }
        catch (Exception e) when (e is not OperationCanceledException && !token.IsCancellationRequested)
        {
            Log.Exception(e, TeamsService.LogTag);
            _status.Text = TeamsText.Get("Showing your saved free lives.");
        }
    }

    private async Task Tick(CancellationToken token)
    {
        for (Render(); Lives.IsAvailable; UpdateCounters())
            await Wait.UnscaledSeconds(1, token);
        CloseAutomatically();
    }

    private void CloseAutomatically()
    {
        if (!_closing && !Lives.IsConnected)
            Warn(new(TeamsFloatingTextId.LivesConnectionRequired));
        _resume = null;
        Finish().Forget();
    }

    private async Task Finish()
    {
        if (_closing)
            return;
        _closing = true;
        var resume = _resume;
        _resume = null;
        UIContainer.Instance!.ScreenManager.CloseScreen(Name);
        await Sequence!.Finished();
        resume?.Invoke();
    }
}
