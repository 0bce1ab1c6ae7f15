using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.Expedition.Gestures;

/// <summary>Lets the map's controllers find the gestures that they follow.</summary>
public interface IInputProvider
{
    /// <summary>None while no run is open.</summary>
    TAction? GetAction<TAction>() where TAction : class, IInputAction;
}

/// <summary>Keeps one gesture of each kind and lets them look at the input once a frame.</summary>
public sealed class ActionsHandler(ILogger logger) : IInputProvider, ITickable
{
    private readonly OrderedDictionary<Type, IInputAction> _actions = [];
    private IInputAction[]? _inTurn;

    public bool Enabled { get; set; } = true;

    public void Tick()
    {
        if (!Enabled || _actions.Count == 0)
            return;

        // A gesture may end the run, which takes them all away.
        foreach (var action in _inTurn ??= [.. _actions.Values])
        {
            if (action.Enabled)
                action.Tick();
        }
    }

    public TAction? GetAction<TAction>() where TAction : class, IInputAction => TryGetAction<TAction>(out var action) ? action : null;

    public bool TryGetAction<TAction>([NotNullWhen(true)] out TAction? action) where TAction : class, IInputAction =>
        (action = (TAction?)_actions.GetValueOrDefault(typeof(TAction))) != null;

    public void AddAction<TAction>(TAction action) where TAction : class, IInputAction
    {
        if (_actions.ContainsKey(typeof(TAction)))
            logger.Warning($"Action with type {typeof(TAction).FullName} already exists.", "Expedition");
        _actions[typeof(TAction)] = action;
        _inTurn = null;
    }

    /// <summary>Adds it, and logs what goes wrong.</summary>
    public void Handle<TAction>(TAction action) where TAction : class, IInputAction
    {
        try
        {
            AddAction(action);
        }
        catch (Exception failure)
        {
            logger.Error($"Adding action of type {typeof(TAction).FullName} threw an exception. Message: {failure.Message}", "Expedition");
        }
    }

    public bool TryRemoveAction<TAction>([NotNullWhen(true)] out TAction? action) where TAction : class, IInputAction
    {
        action = _actions.Remove(typeof(TAction), out var removed) ? (TAction)removed : null;
        _inTurn = null;
        return action != null;
    }

    public TAction? RemoveAction<TAction>() where TAction : class, IInputAction => TryRemoveAction<TAction>(out var action) ? action : null;

    public List<IInputAction> RemoveAllActions()
    {
        List<IInputAction> removed = [.. _actions.Values];
        _actions.Clear();
        _inTurn = null;
        return removed;
    }
}

public static class ActionsHandlerExtensions
{
    /// <summary>Returns the handler, for the next action.</summary>
    public static ActionsHandler Handle<TAction>(this ActionsHandler actionsHandler, TAction action) where TAction : class, IInputAction
    {
        actionsHandler.Handle<TAction>(action);
        return actionsHandler;
    }
}
