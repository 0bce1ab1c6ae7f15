namespace Oravine.Game.Interface.Widgets.Remote;

/// <summary>Lets fifty downloads run at once; the others wait, higher priorities in front. Main thread only.</summary>
public sealed class WebRequestQueue
{
    private const int MaxRunning = 50;

    private readonly PriorityQueue<TaskCompletionSource, (int, int)> _waiting = new();
    private int _running;
    private int _arrivals;

    /// <param name="begun">Called when the request's turn has come.</param>
    public async Task<WebReply> Send(WebRequest request, int priority, Action begun)
    {
        if (_running < MaxRunning)
        {
            _running++;
        }
        else
        {
            var turn = new TaskCompletionSource();
            _waiting.Enqueue(turn, (-priority, _arrivals++));
            await turn.Task;
        }

        try
        {
            begun();
            return await Internet.Current.Send(request);
        }
        finally
        {
            if (_waiting.TryDequeue(out var next, out _))
                next.SetResult();
            else
                _running--;
        }
    }
}
