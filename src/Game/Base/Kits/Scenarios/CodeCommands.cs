/*
 * Commands whose work is a delegate handed over in code. OnRestore fills `_owner` before Execute
 * passes it to the delegate; a tween is waited for, an action is done when Execute returns.
 */
namespace Oravine.Game.Base.Kits.Scenarios;

/// <summary>Plays a tween that a template made in code; it runs at the scenario's speed.</summary>
public sealed class TweenCommand(Func<SceneObject, Tween> play) : BaseCommand, ITimeScalableCommand
{
    private readonly ProxyObjectSaver<SceneObject> _owner = "";
    private float _speed = 1f;

    protected override IReadOnlyList<IProxyObjectSaver> References => [_owner];

    public override Task Execute()
    {
        var tween = play(_owner.Value!);
        // Multiplied, so the tween's own speed counts: 2 in a scenario at 0.5 runs at 1.
        tween.Speed *= _speed;
        return tween.Finished();
    }

    public void SetTimeScale(float timeScale) => _speed = timeScale;

    public void ReleaseTimeScale() { }
}

/// <summary>Does something at once.</summary>
public sealed class ActionCommand(Action<SceneObject> act) : BaseCommand
{
    private readonly ProxyObjectSaver<SceneObject> _owner = "";

    protected override IReadOnlyList<IProxyObjectSaver> References => [_owner];

    public override Task Execute()
    {
        act(_owner.Value!);
        return Task.CompletedTask;
    }
}
