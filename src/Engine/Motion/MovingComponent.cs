/*
 * Advances enabled components from one shared list, once per run of the motion phase. OnEnable
 * puts a component in, and AdvanceAll sweeps out those no longer live, so _isListed must always
 * match membership: it keeps one that is switched off and on before the sweep from being listed
 * twice.
 */
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Motion;

/// <summary>A component that moves on each frame after all updates and tweens.</summary>
public abstract class MovingComponent : Component
{
    private static readonly List<MovingComponent> Live = [];
    private bool _isListed;

    static MovingComponent()
    {
        Phases.Motion.Add(AdvanceAll, order: 10);
        Stage.Closed += () =>
        {
            foreach (var component in Live)
                component._isListed = false;
            Live.Clear();
        };
    }

    protected override void OnEnable()
    {
        if (_isListed)
            return;
        _isListed = true;
        Live.Add(this);
    }

    /// <summary>Moves on by game time.</summary>
    protected abstract void Advance(float seconds);

    private static void AdvanceAll()
    {
        // Components enabled during the pass wait for the next one; the second check covers a list
        // that shrinks meanwhile.
        var count = Live.Count;
        for (var i = 0; i < count && i < Live.Count; i++)
        {
            if (Live[i].IsLive)
                Stage.Guard(Live[i], static component => component.Advance(Stage.Clock.Delta));
        }

        Live.RemoveAll(static component =>
        {
            component._isListed = component.IsLive;
            return !component.IsLive;
        });
    }
}
