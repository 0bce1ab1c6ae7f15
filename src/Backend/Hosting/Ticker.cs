using Oravine.Backend.Content;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Hosting;

/// <summary>A service with work that no request sets off. It is called at the start and then about once a second, in a transaction of its own.</summary>
internal interface ITicking : IService
{
    /// <summary>Any amount of time may have passed since the last call.</summary>
    void Tick();
}

/// <summary>Reads edited documents, then lets each ticking service do what is due.</summary>
internal sealed class Ticker(TimeProvider time, Database database, All<IDocument> documents, All<ITicking> services, ErrorLog errors)
    : IService, IAsyncDisposable
{
    private static readonly TimeSpan Interval = TimeSpan.FromSeconds(1);

    private ITimer? _timer;

    /// <exception cref="ContentException">A document is faulty, and there is no earlier one to go by.</exception>
    public void Start()
    {
        // Some have been read for the check of another one.
        foreach (var document in documents)
            document.LoadIfEdited();
        foreach (var service in services)
            database.Transact(service.Tick);
        _timer = time.CreateTimer(_ => Tick(), null, Interval, Interval);
    }

    public void Tick(bool rereadsAll = false)
    {
        foreach (var document in documents)
            Guard(document, rereadsAll ? document.Load : document.LoadIfEdited);
        foreach (var service in services)
            Guard(service, service.Tick);
    }

    public ValueTask DisposeAsync() => _timer?.DisposeAsync() ?? ValueTask.CompletedTask;

    private void Guard(IService service, Action work)
    {
        try
        {
            database.Transact(work);
        }
        catch (ContentException e)
        {
            errors.Write($"{e.Message}. The last good document stays in force");
        }
        catch (ObjectDisposedException)
        {
            // The backend is ending.
        }
        catch (Exception e)
        {
            errors.Write($"{service.GetType().Name} failed", e);
        }
    }
}
