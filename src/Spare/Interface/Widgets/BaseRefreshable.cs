namespace Oravine.Game.Interface.Widgets;

/// <summary>Follows something else, but only when it is told to look again.</summary>
public abstract class BaseRefreshable : Component
{
    public abstract void Refresh();
}

/// <summary>Refreshes others in their order, so that each finds those before it in place.</summary>
public sealed class RefreshableSequence(params IReadOnlyList<BaseRefreshable> sequence) : BaseRefreshable
{
    public override void Refresh()
    {
        foreach (var part in sequence)
            part.Refresh();
    }
}
