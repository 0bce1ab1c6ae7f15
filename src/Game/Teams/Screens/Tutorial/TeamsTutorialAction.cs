using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Teams.Screens.Page;

namespace Oravine.Game.Teams.Screens.Tutorial;

/// <summary>Shows the way to the teams when the lobby has time for it, and then opens their page.</summary>
public sealed class TeamsTutorialAction : GameAction
{
    private const double StartupTimeoutSeconds = 15;

    private readonly IPopupService _popups;
    private readonly Func<CancellationToken, Task> _showGuidance;
    private readonly CancellationTokenSource _lifetime = new();
    private Action<bool>? _finished;

    /// <param name="finished">Told once whether the player has followed.</param>
    /// <param name="showGuidance">Ends when the player has tapped the tab.</param>
    public TeamsTutorialAction(int priority, Action<bool> finished, IPopupService popups, Func<CancellationToken, Task> showGuidance) : base(priority)
    {
        (_finished, _popups, _showGuidance) = (finished, popups, showGuidance);
        RequiresOnlineConnection = true;
    }

    public override bool ShouldBlockFlow => true;

    public override void Run()
    {
        base.Run();
        if (!IsOver)
            ShowWhenReadyAsync(_lifetime.Token).Forget();
    }

    public override void Cancel()
    {
        if (!IsRunning)
            Tell(completed: false);
        base.Cancel();
    }

    protected override void OnInterrupted()
    {
        _lifetime.Cancel();
        Finish(completed: false);
    }

    protected override void Dispose()
    {
        _lifetime.Cancel();
        _lifetime.Dispose();
    }

    private async Task ShowWhenReadyAsync(CancellationToken token)
    {
        try
        {
            if (!await Wait.UntilAtMost(StartupTimeoutSeconds, () => !HasOpenPopup(), token))
                throw new TimeoutException("Teams tutorial is waiting for an open popup.");
            await _showGuidance(token);
            token.ThrowIfCancellationRequested();
            Finish(completed: true);
            TeamsScreenPresentationService.OpenFromLeaderboard(null, join: false, source: null, summary: null);
        }
        catch (OperationCanceledException)
        {
            Finish(completed: false);
        }
        catch (Exception failure)
        {
            Logger?.Error(failure.Message, "Teams");
            Finish(completed: false);
        }
    }

    private bool HasOpenPopup() => _popups.PopupsContainer?.GetAllBelow<PopupViewBase>().Any(popup => !popup.IsClosed) == true;

    private void Finish(bool completed)
    {
        if (IsOver || !Tell(completed))
            return;
        Complete();
    }

    private bool Tell(bool completed)
    {
        var finished = _finished;
        _finished = null;
        finished?.Invoke(completed);
        return finished != null;
    }
}
