namespace Oravine.Game.Home.Startup;

/// <summary>Asks that the screen stays on while the game runs.</summary>
public sealed class PreventSleep : Component
{
    protected override void OnCreate() => Platform.KeepsScreenOn = true;
}
