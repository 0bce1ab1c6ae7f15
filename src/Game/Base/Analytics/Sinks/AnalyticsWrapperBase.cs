using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Analytics.Sinks;

/// <summary>A sink: one of the places to which events go.</summary>
public interface IAnalyticsWrapper
{
    /// <summary>The flag that an event must carry to come here.</summary>
    AnalyticsSdkIdFlags IdFlag { get; }

    void SendEvent(IAnalyticsEvent evt);
}

/// <summary>A sink that holds events back until its service is ready.</summary>
public abstract class AnalyticsWrapperBase : IAnalyticsWrapper
{
    // A service may never get ready, as in a game without a backend.
    private const int MostWaitingEvents = 1000;

    private readonly Queue<IAnalyticsEvent> _preInitializationEventsQueue = new();

    public abstract AnalyticsSdkIdFlags IdFlag { get; }

    public bool Initialized { get; private set; }

    public virtual void SendEvent(IAnalyticsEvent evt)
    {
        if (Initialized)
            DoSendEvent(evt);
        else if (_preInitializationEventsQueue.Count < MostWaitingEvents)
            _preInitializationEventsQueue.Enqueue(evt);
    }

    /// <summary>The service is ready: it gets what has waited, oldest first.</summary>
    public virtual void Initialize()
    {
        if (Initialized)
            return;
        Initialized = true;
        while (_preInitializationEventsQueue.TryDequeue(out var evt))
        {
            try
            {
                DoSendEvent(evt);
            }
            catch (Exception e)
            {
                CoreLogger.LogException(e);
            }
        }
    }

    protected abstract void DoSendEvent(IAnalyticsEvent evt);
}
