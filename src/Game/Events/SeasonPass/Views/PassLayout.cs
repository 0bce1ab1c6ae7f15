namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>What the pass's templates share. A theme's look brings their pictures.</summary>
internal static class PassLayout
{
    public const string Folder = "SeasonPass/";

    public static Label Words(string key, float size = 50) =>
        new(Text.Of(key)) { Size = new(800, 0), FitHeight = true, Style = Lettering.Plain(size), Color = Palette.Plum };
}
