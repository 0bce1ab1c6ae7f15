using System.Collections;

namespace Oravine.Game.Base.Kits.Scenarios;

public enum ScenarioAutoPlayMode { Start, Enable }

/// <summary>
/// Plays its commands one after another; it waits for those that are marked and only starts the others. Templates list
/// the commands in code, other scenarios come as stored text with a table of the objects that they use.
/// </summary>
public sealed partial class Scenario : ScenarioBase, ISceneObjectSaver, IEnumerable
{
    private const string LogTag = "scenario";

    private readonly List<BaseCommand> _authored = [];
    private readonly List<BaseCommand> _commands = [];
    private readonly List<SavedObjectEntry> _savedObjects = [];
    private CancellationTokenSource _cancelTokenSource = new();
    private bool _isCommandsLoaded;

    /// <summary>While it is true for a scenario, that one waits before its next command.</summary>
    public static Func<ScenarioBase, bool>? ExecutionHold { get; set; }

    public override bool IsInExecution { get; set; }

    public override IReadOnlyList<BaseCommand> Commands => _commands;

    /// <summary>The stored commands, one JSON text each.</summary>
    public List<string> CommandsJson { get; init; } = [];

    public bool PlayOnStart { get; set; }

    public ScenarioAutoPlayMode AutoPlayMode { get; set; }

    public bool StopOnDisable { get; set; }

    /// <summary>A run after a cancellation plays again.</summary>
    public bool UncancelTokenOnPlay { get; set; }

    public bool LoopScenario { get; set; }

    public SceneObject Root => Owner;

    public void Add(BaseCommand command) => _authored.Add(command);

    /// <summary>Adds a step that plays a tween made for the scenario's own object.</summary>
    public void Add(Func<SceneObject, Tween> play, bool wait = true) => Add(new TweenCommand(play) { WaitForComplete = wait });

    /// <summary>Adds a step that does something at once.</summary>
    public void Add(Action<SceneObject> act) => Add(new ActionCommand(act));

    public IEnumerator GetEnumerator() => _authored.GetEnumerator();

    public override void Execute() => ExecuteCommands().Forget(LogTag);

    public override async Task ExecuteCommands()
    {
        IsInExecution = true;
        if (UncancelTokenOnPlay)
            RestoreCancelToken();

        // The run keeps this token: one that was cancelled must not come back to life when a new run makes a new one.
        var token = _cancelTokenSource.Token;
        do
        {
            await ExecuteCommandsInternal(token);
            if (!LoopScenario)
                break;
            IsInExecution = true;
            await Wait.NextFrame();
        }
        while (!token.IsCancellationRequested && this.Exists());

        await WaitWhileExecutionHeld(token);
        IsInExecution = false;
    }

    public override void MuteWarmUpIgnoreCommands()
    {
        LoadCommands();
        foreach (var command in _commands)
            command.Muted |= command.SkipDuringWarmup;
    }

    public override void SetParameter<T>(T parameter)
    {
        foreach (var command in _commands.OfType<BaseCommand<T>>())
            command.SetParameter(parameter);
    }

    public override void CancelExecution()
    {
        _cancelTokenSource.Cancel();
        IsInExecution = false;
    }

    public override void RestoreCancelToken()
    {
        if (_cancelTokenSource.IsCancellationRequested)
            _cancelTokenSource = new();
    }

    public void Save(string key, object saved)
    {
        var entry = _savedObjects.Find(entry => entry.Key == key);
        if (entry == null)
            _savedObjects.Add(entry = new(key));
        entry.SavedObject = saved;
    }

    public object? Restore(string key) => _savedObjects.Find(entry => entry.Key == key)?.SavedObject;

    public void RemoveStoredObjectByKey(string key)
    {
        var index = _savedObjects.FindIndex(entry => entry.Key == key);
        if (index >= 0)
            _savedObjects.RemoveAt(index);
    }

    public void RemoveCommandByIndex(int index)
    {
        _commands[index].ReleaseResources(this);
        _commands.RemoveAt(index);
    }

    [Inject]
    public void Construct(Container container)
    {
        foreach (var command in _commands.Concat(_authored).Distinct().Where(command => command.InjectCommand))
            container.Inject(command);
    }

    protected override void OnEnable()
    {
        if (PlayOnStart && AutoPlayMode == ScenarioAutoPlayMode.Enable)
            Execute();
    }

    protected override void OnStart()
    {
        if (PlayOnStart && AutoPlayMode == ScenarioAutoPlayMode.Start)
            Execute();
    }

    protected override void OnDisable()
    {
        IsInExecution = false;
        if (StopOnDisable)
        {
            CancelExecution();
            _commands.ForEach(static command => command.Stop());
        }

        _commands.ForEach(static command => command.Dispose());
    }

    private void LoadCommands()
    {
        if (_isCommandsLoaded)
            return;
        _isCommandsLoaded = true;
        foreach (var command in _authored.Concat(CommandsJson.Select(ScenarioJson.Read)))
        {
            command.OnRestore(this);
            command.Init();
            _commands.Add(command);
        }
    }
}
