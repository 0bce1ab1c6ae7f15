using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Play.GameLoop.GoldenTile;

namespace Oravine.Game.Play.Leaving.Contents;

/// <summary>The golden tiles that were collected in this attempt.</summary>
public sealed class GoldenTileFailScreenContent : FailScreenContent
{
    private readonly Label _goldenCountText = new(name: "Count") { Anchor = Side.BottomRight, Size = new(200, 100), Style = Lettering.Edged(88), Color = Palette.Yellow };
    private GoldenTileQuestController _tiles = null!;
    private IGoldenTileService _quest = null!;

    public GoldenTileFailScreenContent() : base(nameof(GoldenTileFailScreenContent))
    {
        Showcase.Add(new Picture("icons/golden-tile") { Size = new(280), Shadow = 12, Content = [_goldenCountText] });
        Message.Text = Text.Of("LEAVING_COSTS_GOLDEN_TILES");
    }

    /// <summary>Where one of these two shows, it speaks for the tiles as well.</summary>
    public FailScreenContent? genericProgressFailScreen { get; init; }

    public FailScreenContent? tournamentFailScreen { get; init; }

    [Inject]
    public void Inject(GoldenTileQuestController tiles, IGoldenTileService quest) => (_tiles, _quest) = (tiles, quest);

    public override bool ShouldDisplay() => genericProgressFailScreen?.ShouldDisplay() != true && tournamentFailScreen?.ShouldDisplay() != true
        && _tiles.CollectedGoldenTileCount > 0 && _quest.IsActive();

    public override void Activate()
    {
        _goldenCountText.Text = $"{_tiles.CollectedGoldenTileCount}";
        base.Activate();
    }
}
