using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Base.Kits.Actions;

/// <summary>Opens a screen when its turn comes, and is done when the screen says that it is.</summary>
public sealed class ShowScreenGameAction<TArgs> : GameAction where TArgs : ScreenArguments
{
    private readonly Func<string> _screenNameProvider;
    private readonly TArgs? _arguments;
    private readonly Action? _originalOnCompleteAction;
    private Func<IScreenManager>? _screenManager;

    public ShowScreenGameAction(string screenName, TArgs? arguments, Layer layer, int priority = 0)
        : this(() => screenName, arguments, layer, priority)
    {
    }

    /// <summary>The name is asked for when the screen opens.</summary>
    public ShowScreenGameAction(Func<string> screenNameProvider, TArgs? arguments, Layer layer, int priority = 0)
        : base(priority)
    {
        _screenNameProvider = screenNameProvider;
        _arguments = arguments;
        Layer = layer;
        if (arguments == null)
            return;

        _originalOnCompleteAction = arguments.OnCompleteAction;
        arguments.OnCompleteAction = OnScreenComplete;
    }

    public override Layer Layer { get; }

    [Inject]
    public void Inject(Func<IScreenManager> screenManager) => _screenManager = screenManager;

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;

        _screenManager!().OpenScreen(_screenNameProvider(), _arguments);
        // Without arguments the screen has nobody to tell its end to.
        if (_arguments == null)
            Complete();
    }

    protected override void Dispose()
    {
        if (_arguments?.OnCompleteAction == OnScreenComplete)
            _arguments.OnCompleteAction = _originalOnCompleteAction;
    }

    private void OnScreenComplete()
    {
        Call(_originalOnCompleteAction, "telling the end of");
        Complete();
    }
}
