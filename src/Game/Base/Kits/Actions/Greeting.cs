namespace Oravine.Game.Base.Kits.Actions;

/// <summary>
/// What the lobby shows without having been asked. Until the player can answer its window, whatever they press in the lobby calls it
/// back, and it comes when they are home again. All that its action begins belongs to it, however much later the window opens.
/// </summary>
internal sealed class Greeting(ActionSequencerService sequencer, ActionSequence queue, IAction action)
{
    /// <summary>Nobody answers a window sooner: a tap still means what the player saw before it.</summary>
    private const double SecondsToSee = 0.4;

    private static readonly AsyncLocal<Greeting?> Present = new();

    private TaskCompletionSource? _return;

    /// <summary>That to which the running code belongs, until its window has arrived.</summary>
    public static Greeting? Current => Present.Value is { IsOver: false } present ? present : null;

    public IAction Action => action;

    /// <summary>Its window is on the way into the bare lobby.</summary>
    public bool IsComing { get; private set; }

    public bool IsCalledBack => _return != null;

    public bool IsOver { get; private set; }

    /// <summary>False when that has failed.</summary>
    public bool Begin()
    {
        action.Completed += _ => End();
        action.Cancelled += _ => End();
        var before = Present.Value;
        Present.Value = this;
        try
        {
            return action.TryRun();
        }
        finally
        {
            Present.Value = before;
        }
    }

    /// <summary>Ends when the window may open: at once, unless the player has turned to something else.</summary>
    public async Task Come()
    {
        // What a lesson asks the player to press is no reason to break it off.
        if (sequencer.IsAnswering && !sequencer.IsLobbyCovered && action.Turn != Turn.Lesson)
            CallBack();
        if (_return is { } wait)
            await wait.Task;
        IsComing = !sequencer.IsLobbyCovered;
    }

    /// <summary>Keeps a whole page out of sight for that time: it would cover the lobby as soon as it stands.</summary>
    public async Task<bool> LetInPage(SceneObject page)
    {
        if (IsCalledBack || page.GetBelow<Panel>() != null)
            return !IsCalledBack;
        page.Active = false;
        await LetIn(page);
        page.Active = true;
        return !IsCalledBack;
    }

    /// <summary>Leaves taps to the lobby until the player can have seen the window. False when it was called back, and must come anew.</summary>
    public async Task<bool> LetIn(SceneObject window)
    {
        if (IsComing && window is Element element)
        {
            var seen = Stage.Clock.UnscaledTime + SecondsToSee;
            element.CatchesTaps = false;
            await Wait.Until(() => IsCalledBack || Stage.Clock.UnscaledTime >= seen);
            element.CatchesTaps = true;
        }

        if (!IsCalledBack)
            End();
        return !IsCalledBack;
    }

    public void CallBack()
    {
        if (IsCalledBack)
            return;
        (_return, IsComing) = (new(), false);
        sequencer.OnCalledBack(this);
        queue.PutBack(action);
    }

    public void GoOn()
    {
        var wait = _return!;
        _return = null;
        wait.SetResult();
    }

    private void End() => (IsComing, IsOver) = (false, true);
}
