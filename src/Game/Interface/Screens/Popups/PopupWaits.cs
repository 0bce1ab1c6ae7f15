namespace Oravine.Game.Interface.Screens.Popups;

public static class PopupWaits
{
    /// <summary>Ends when the pop-up is out of sight, at once where it has been closed already.</summary>
    public static async Task WaitUntilClosed(this IPopupView view, CancellationToken token = default)
    {
        var closed = new TaskCompletionSource();
        view.OnClosed += closed.SetResult;
        try
        {
            if (!view.IsClosed)
                await closed.Task.WaitAsync(token);
        }
        finally
        {
            view.OnClosed -= closed.SetResult;
        }
    }
}
