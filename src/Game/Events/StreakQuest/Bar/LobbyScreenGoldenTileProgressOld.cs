namespace Oravine.Game.Events.StreakQuest.Bar;

/// <summary>The older widget. It knows neither locked quests nor the streak nor offline play, and the player takes each reward by a button.</summary>
public sealed class LobbyScreenGoldenTileProgressOld : GoldenTileProgressWidget
{
    public const string Template = "Lobby/GoldenTileProgressOld";

    private LobbyScreenGoldenTileProgressOld() => ExplanationButton.Content = [Visualiser];

    protected override GoldenTileProgressVisualiserBase Visualiser { get; } = new GoldenTileProgressVisualiserOld();

    public override void TryInitializeGoldenTileUI()
    {
        ExplanationButton.CatchesTaps = true;
        Owner.Active = Quest.IsActive();
        if (!Owner.Active)
            return;
        SendBadgeIn();
        ShowActive();
    }

    [Template(Template)]
    private static SceneObject Build()
    {
        var view = new LobbyScreenGoldenTileProgressOld();
        return new Slot("Older golden tile quest") { Size = new(620, 170), Content = [view.ExplanationButton, view] };
    }
}
