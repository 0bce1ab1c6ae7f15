namespace Oravine.Game.Interface.Screens;

/// <summary>What a screen is opened with.</summary>
public class ScreenArguments
{
    /// <summary>The screen calls it when it is closed or done.</summary>
    public Action? OnCompleteAction { get; set; }
}
