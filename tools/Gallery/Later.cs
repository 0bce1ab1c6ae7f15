namespace Oravine.Tools.Gallery;

/// <summary>Does something at some moments, counted in seconds from the start.</summary>
internal sealed class Later(Action action, params float[] moments) : Component
{
    protected override void OnStart()
    {
        foreach (var moment in moments)
            Tween.Call(moment, action);
    }
}
