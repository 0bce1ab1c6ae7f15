namespace Oravine.Engine.Graphics;

/// <summary>The named layers of everything that is drawn, lowest first.</summary>
public static class SortingLayers
{
    public const string Default = "Default";
    public const string Screens = "ScreenSpaceUI";
    public const string Popups = "PopupsContainer";
    public const string Rewards = "Rewards";
    public const string Tutorial = "Tutorial";
    public const string Curtain = "Curtain";
    public const string WeakConnection = "WeakConnectionPopup";

    public static readonly IReadOnlyList<string> All =
        [Default, Screens, Popups, Rewards, Tutorial, Curtain, WeakConnection];

    /// <summary>The layer's place in the order; an unknown one counts as the default layer.</summary>
    public static int IndexOf(string name)
    {
        for (var i = 0; i < All.Count; i++)
        {
            if (All[i] == name)
                return i;
        }

        Log.Warning($"No sorting layer '{name}'", "Graphics");
        return 0;
    }
}
