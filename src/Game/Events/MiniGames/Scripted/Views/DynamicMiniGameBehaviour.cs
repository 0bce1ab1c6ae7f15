using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.MiniGames.Scripted.Host;

namespace Oravine.Game.Events.MiniGames.Scripted.Views;

/// <summary>
/// A view: the part of a screen that a script drives. Its template names what the script may address. While the view is
/// bound to a running game the script changes it; when it detaches, what was changed is put back.
/// </summary>
public sealed partial class DynamicMiniGameBehaviour : Component
{
    private readonly Dictionary<string, object> _bindings = [];
    private readonly Dictionary<string, ScenarioBase> _scenarios = [];
    private readonly List<Action> _unsubscribe = [];
    private readonly HashSet<DynamicMiniGameBehaviour> _ownedViews = [];
    private readonly List<SceneObject> _ownedNativeViews = [];
    private HashSet<string>? _allowedInputs;
    private CancellationTokenSource? _lifetime;
    private DynamicMiniGameHostBridge? _host;
    private DynamicMiniGameBehaviour? _owner;
    private bool _detached;
    private bool _detaching;

    /// <summary>The part of the script that drives this view.</summary>
    public string Controller { get; init; } = "main";

    public List<DynamicMiniGameViewBinding> Bindings { get; set; } = [];

    public List<DynamicMiniGameScenarioBinding> Scenarios { get; init; } = [];

    public List<DynamicMiniGameInputBinding> Inputs { get; init; } = [];

    public List<DynamicMiniGamePrefabBinding> SpawnPrefabs { get; init; } = [];

    /// <summary>Under which the script knows the view since it was last bound.</summary>
    public string ViewId { get; private set; } = "";

    public bool IsDetached => _detached || _host == null;

    /// <summary>Cancelled when the view detaches.</summary>
    public CancellationToken LifetimeToken => _lifetime?.Token ?? new(canceled: true);

    /// <summary>It came from the game's store of templates, and goes back there.</summary>
    internal bool IsSpawned { get; set; }

    /// <summary>The pool to which it returns, if any.</summary>
    internal string? PoolKey { get; set; }

    /// <summary>What it means to close this view; nothing for a part of a screen.</summary>
    internal Action? CloseRequested { get; set; }

    private DynamicMiniGameHostBridge Host => _host ?? throw new OperationCanceledException();

    public Func<SceneObject>? GetSpawnPrefab(string? key) => SpawnPrefabs.Find(known => known.Name == key)?.Prefab;

    /// <summary>Gives the view to a running game. Another one can't have it until it detaches.</summary>
    public void Bind(DynamicMiniGameHostBridge host)
    {
        if (_host != null)
        {
            if (_host != host)
                throw new InvalidOperationException("A DynamicMiniGame view cannot belong to two events.");
            return;
        }

        if (ValidationErrors().ToList() is { Count: > 0 } errors)
            throw new InvalidOperationException(string.Join("; ", errors));
        ViewId = host.Attach(this);
        (_host, _detached, _detaching, _lifetime) = (host, false, false, new());
        foreach (var binding in Bindings)
            BindTarget(binding.Name, binding.Target!);
        foreach (var binding in Scenarios)
            _scenarios[binding.Name] = binding.Scenario!;
        foreach (var binding in Inputs)
        {
            var relay = binding.Target!.GetOrAdd<DynamicMiniGameInputRelay>();
            relay.Bind(this, binding.Name);
            _unsubscribe.Add(relay.Unbind);
        }

        Send("create", new { controller = Controller });
        Send("initialize", null);
        if (IsLive)
            Send("enable", null);
    }

    /// <summary>Binds this view and all below it, parents first.</summary>
    public void BindTree(DynamicMiniGameHostBridge host)
    {
        foreach (var view in Owner.GetAllBelow<DynamicMiniGameBehaviour>(inactive: true))
            view.Bind(host);
    }

    /// <summary>Names something that is known only now; it replaces a binding of that name.</summary>
    public void AddRuntimeBinding(string name, object target)
    {
        if (!IsDetached)
            throw new InvalidOperationException("Runtime bindings must be supplied before binding the view.");
        Bindings = [.. Bindings.Where(binding => binding.Name != name), new(name, target)];
    }

    /// <summary>From now on the other view goes with this one.</summary>
    public void Own(DynamicMiniGameBehaviour view)
    {
        view._owner?._ownedViews.Remove(view);
        _ownedViews.Add(view);
        view._owner = this;
    }

    public void OwnNative(SceneObject? view)
    {
        if (view != null)
            _ownedNativeViews.Add(view);
    }

    /// <param name="json">The event's data; text that is no JSON throws.</param>
    public void Emit(string name, string json)
    {
        if (!IsDetached)
            Send("event", new { name, data = JToken.Parse(json) });
    }

    public void EmitInput(string key, string kind, float x, float y)
    {
        if (AllowsInput(key))
            Send("input", new { key, kind, x, y });
    }

    public void EmitPointer(DynamicMiniGamePointerInput input)
    {
        if (AllowsInput(input.key))
            Send("input", input);
    }

    /// <summary>
    /// Takes the view from the script, with all that it has made here, and undoes what it has changed. A step that fails
    /// stops none of the others; its error comes at the end.
    /// </summary>
    public void Detach()
    {
        if (_detached || _host is not { } host || _detaching)
            return;
        _detaching = true;
        Send("closing", null);
        _detached = true;
        var steps = new Steps();
        steps.Run(_lifetime!.Cancel);
        ReleaseComponents(steps);
        steps.Run(ReleaseCSharp);
        steps.Run(HideRewardTooltip);
        foreach (var dependent in _tutorialDependents.ToList())
            steps.Run(dependent.HideTutorial);
        _tutorialDependents.Clear();
        steps.Run(HideTutorial);
        foreach (var scenario in _scenarios.Values)
            steps.Run(() => StopScenario(scenario));
        foreach (var action in _unsubscribe)
            steps.Run(action);
        foreach (var view in _ownedViews.ToList())
            steps.Run(() => ReleaseOwned(host, view));
        foreach (var view in _ownedNativeViews.Where(view => view.Exists()))
            steps.Run(view.Destroy);
        _ownedNativeViews.Clear();

        Send("destroy", null);
        steps.Run(() => host.Detach(ViewId));
        _unsubscribe.Clear();
        _ownedViews.Clear();
        _owner?._ownedViews.Remove(this);
        _owner = null;
        steps.Run(ClearHighlights);
        _resolvedBindings.Clear();
        _bindings.Clear();
        _scenarios.Clear();
        _lifetime.Dispose();
        (_allowedInputs, CloseRequested, _host) = (null, null, null);
        steps.ThrowFirst();
    }

    public void DetachTree()
    {
        foreach (var view in Owner.GetAllBelow<DynamicMiniGameBehaviour>(inactive: true))
            view.Detach();
    }

    /// <summary>What holds the view has come in.</summary>
    public void Shown()
    {
        if (!IsDetached)
            Send("shown", null);
    }

    public void RequestClose() => CloseRequested?.Invoke();

    protected override void OnEnable()
    {
        if (!IsDetached)
            Send("enable", null);
    }

    protected override void OnDisable()
    {
        HideRewardTooltip();
        if (!IsDetached)
            Send("disable", null);
    }

    protected override void OnDestroy() => Detach();

    private void BindTarget(string name, object target)
    {
        _bindings[name] = target;
        if (Resolve<Button>(target) is not { } button)
            return;
        void OnClick() => EmitInput(name, "click", 0, 0);
        button.Clicked += OnClick;
        _unsubscribe.Add(() => button.Clicked -= OnClick);
    }

    private static void ReleaseOwned(DynamicMiniGameHostBridge host, DynamicMiniGameBehaviour view)
    {
        if (!view.Exists() || view.IsDetached)
            return;
        if (view.IsSpawned)
        {
            host.Prefabs.Release(view);
            return;
        }

        view.RequestClose();
        view.DetachTree();
    }

    private bool AllowsInput(string key) => !IsDetached && _allowedInputs?.Contains(key) != false;

    private void Send(string name, object? payload) => _host?.Dispatch(ViewId, name, payload);

    /// <summary>Runs steps of which none may keep the others from running.</summary>
    private sealed class Steps
    {
        private Exception? _first;

        public void Run(Action step)
        {
            try
            {
                step();
            }
            catch (Exception e)
            {
                _first ??= e;
            }
        }

        public void ThrowFirst()
        {
            if (_first != null)
                System.Runtime.ExceptionServices.ExceptionDispatchInfo.Throw(_first);
        }
    }
}
