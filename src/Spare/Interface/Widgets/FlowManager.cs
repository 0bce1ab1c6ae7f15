namespace Oravine.Game.Interface.Widgets;

/// <summary>One step of a flow.</summary>
public interface IFlowElement
{
    /// <summary>Begins the step; it calls back once, when it is done.</summary>
    void Start(Action? onComplete);
}

/// <summary>Does its steps one after the other. A flow may be a step of another one.</summary>
public sealed class FlowManager : IFlowElement
{
    private readonly Queue<IFlowElement> _flowElements;
    private Action? _onCompleted;

    public FlowManager() => _flowElements = new();

    /// <summary>Takes over the steps that another flow has still to do; that one keeps them too.</summary>
    public FlowManager(FlowManager other) => _flowElements = new(other._flowElements);

    /// <summary>A pause in real time, which begins at once.</summary>
    public static IFlowElement GetDelay(float delay, Action? onComplete = null) => Tween.Call(delay, onComplete).Unscaled().GetTweenFlowElement();

    public void Append(IFlowElement element) => _flowElements.Enqueue(element);

    public void Start(Action? onCompleted = null)
    {
        _onCompleted = onCompleted;
        StartNext();
    }

    /// <summary>Drops the steps that have not begun; the flow is done when the running one is.</summary>
    public void Kill() => _flowElements.Clear();

    private void StartNext()
    {
        if (_flowElements.TryDequeue(out var next))
            next.Start(StartNext);
        else
            _onCompleted?.Invoke();
    }
}

public sealed class FlowElement(Action<Action?> flowAction) : IFlowElement
{
    public void Start(Action? onComplete) => flowAction(onComplete);
}

public sealed class TweenFlowElement(Tween tween) : IFlowElement
{
    public void Start(Action? onComplete)
    {
        // A tween that ended before its turn has nothing more to tell.
        if (!tween.IsActive)
        {
            onComplete?.Invoke();
            return;
        }

        if (onComplete != null)
            tween.OnComplete(onComplete);
        tween.Play();
    }
}

public static class TweenFlowExtension
{
    public static TweenFlowElement GetTweenFlowElement(this Tween tween) => new(tween);
}
