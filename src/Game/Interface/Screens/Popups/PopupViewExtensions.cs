namespace Oravine.Game.Interface.Screens.Popups;

/// <summary>A pop-up's end as a task.</summary>
public static class PopupViewExtensions
{
    /// <summary>Ends at once for a pop-up that was closed during its entrance.</summary>
    public static Task WhenClosed(this IPopupView view)
    {
        if (view.IsClosed)
            return Task.CompletedTask;

        var closed = new TaskCompletionSource();
        view.OnClosed += () => closed.TrySetResult();
        return closed.Task;
    }
}
