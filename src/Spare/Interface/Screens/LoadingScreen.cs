namespace Oravine.Game.Interface.Screens;

/// <summary>Shows what lies on it, and does no more.</summary>
public sealed class LoadingScreen : Screen
{
    public override string GetName() => nameof(LoadingScreen);
}

/// <summary>An empty page on which something new can be tried.</summary>
public sealed class DenemeScreen : Screen
{
    public override string GetName() => nameof(DenemeScreen);
}
