namespace Oravine.Game.Interface.Tutorials.Steps;

/// <summary>Takes the presses on one spot in the place of what stands there.</summary>
public interface IClickInterceptor
{
    void OnClickDown();

    void DoFunctionality();

    void OnClickUp();
}

/// <summary>A tile-sized spot of the world, and what presses on it do.</summary>
/// <param name="OnFunctionalityExecute">The action behind the spot.</param>
public readonly record struct TileClickInterceptorData(
    Vector2 WorldPosition, Vector2 SpriteRendererBoundsSize, Vector2 CanvasSize, bool DoFunctionalityWithClickUp,
    Action? OnClickDown, Action? OnClickUp, Action? OnFunctionalityExecute);

/// <summary>Covers a spot of the world with its element, and turns presses on it into calls.</summary>
public sealed class TileClickInterceptor : Component, IClickInterceptor, IPointerDown, IPointerUp
{
    private TileClickInterceptorData _data;
    private bool _isClickActivated;

    public void Construct(TileClickInterceptorData data) => _data = data;

    /// <param name="camera">The one that shows the spot; without one it lies in the world of the interface.</param>
    public void Deploy(Camera? camera = null)
    {
        var height = camera?.Height ?? Display.Size.Y;
        var seen = new Vector2(height * Display.Size.X / Display.Size.Y, height);
        ((Element)Owner).Size = _data.CanvasSize * _data.SpriteRendererBoundsSize / seen;
        Owner.WorldPosition = new(_data.WorldPosition * Display.Size.Y / height, 0);
    }

    public void ActivateClick() => _isClickActivated = true;

    public void DisableClick() => _isClickActivated = false;

    public void OnClickDown()
    {
        if (_isClickActivated)
            _data.OnClickDown?.Invoke();
    }

    public void DoFunctionality() => _data.OnFunctionalityExecute?.Invoke();

    public void OnClickUp()
    {
        if (!_isClickActivated)
            return;
        _data.OnClickUp?.Invoke();
        if (_data.DoFunctionalityWithClickUp)
            DoFunctionality();
    }

    void IPointerDown.OnPointerDown(PointerEvent e) => OnClickDown();

    void IPointerUp.OnPointerUp(PointerEvent e) => OnClickUp();
}

/// <summary>Makes an interceptor of a template that carries one.</summary>
public sealed class TileClickInterceptorFactory(Container container)
{
    public TileClickInterceptor Create(string template, TileClickInterceptorData data, SceneObject? parent = null)
    {
        var interceptor = container.Spawn(template, parent).Get<TileClickInterceptor>()
            ?? throw new ArgumentException($"'{template}' carries no interceptor", nameof(template));
        interceptor.Construct(data);
        return interceptor;
    }
}

[RootInstaller]
public sealed class TutorialInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<TileClickInterceptorFactory>();
}
