/*
 * Builds the sign that shows the player's current pack, or the league when no pack is current. The
 * two factories lay out the same sticker, name and bar, as a plain card or on a pedestal with the
 * league's button. ShowPack and ShowLeague then fill these shared widgets, and either may follow
 * the other because both set all that they show.
 */
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Events.League.Lobby;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Home.Lobby;

/// <summary>Tells in a lobby without a map which pack the player is in and how far; beyond the last one, of the league.</summary>
internal sealed class LobbyPackSign : Element
{
    private static readonly AddressableAsset LeagueIcon = new("icons/league");

    private readonly AsyncImage _sticker = new("Sticker") { Shadow = 12 };
    private readonly Headline _name = new("-", textSize: 68) { Name = "Pack name", Size = new(600, 130) };
    private readonly ProgressBar _progress = new() { Name = "Pack progress", Size = new(520, 76) };

    private QiroMasterButtonController? _league;

    private LobbyPackSign() : base("Pack") => (Dock, Offset, Size) = (Side.Bottom, new(0, 720), new(680, 820));

    public static LobbyPackSign Card()
    {
        var sign = new LobbyPackSign();
        sign._sticker.Size = new(440);
        sign.Content =
        [
            new Plate(Moulds.OutlinedCard with { Radius = 72 }) { Inset = new(0, 0, 60, 0) },
            sign._sticker.At(Side.Top, 0, -170), sign._name.At(Side.Top), sign._progress.At(Side.Bottom, 0, 84),
        ];
        return sign;
    }

    public static LobbyPackSign OnPedestal()
    {
        var sign = new LobbyPackSign();
        (sign._sticker.Size, sign._name.Size) = (new(624), new(520, 126));
        // Besides supplying the button and animation, this field tells ShowLeague that the sign
        // stands on the pedestal. A card leaves it null.
        var league = sign._league = new();
        sign.Content =
        [
            new Rays { Size = new(1200) }, new Picture("league/pedestal") { Size = new(700, 313) }.At(Side.Bottom, 0, -20),
            sign._sticker.At(Side.Bottom, 0, 150), Marks.Sparkle(-310, 250, 80), Marks.Sparkle(320, 110, 56),
            sign._name.At(Side.Top, 0, 76), sign._progress.At(Side.Bottom, 0, -40),
            league.ButtonView.At(Side.Bottom, 0, -172), league.AnimationView.At(Side.Bottom, 0, 210), league,
        ];
        return sign;
    }

    public void ShowPack(IContentBlockService blocks)
    {
        // No block is current once the packs are through, so the sign falls back to the league as
        // for a player who has not joined.
        if (blocks.GetContentBlocksData().FirstOrDefault(block => block.State == ContentBlockState.Current) is not { } pack)
        {
            ShowLeague(hasJoined: false);
            return;
        }

        _sticker.Load(pack.Sticker);
        // The cast keeps the fraction: 3 of 12 fills 0.25 of the bar, where whole numbers would
        // give 0.
        _name.Text = Text.Of(pack.Id);
        (_progress.Active, _progress.Value, _progress.Text) = (true, (float)pack.Progress / pack.Target, $"{pack.Progress}/{pack.Target}");
    }

    public void ShowLeague(bool hasJoined)
    {
        _sticker.Load(LeagueIcon);
        // The full bar with its text appears just on a card whose player has not joined; on the
        // pedestal it stays hidden.
        _name.Text = Text.Of("LEAGUE_NAME");
        (_progress.Active, _progress.Value, _progress.Text) = (!hasJoined && _league == null, 1, Text.Of("LOBBY_ALL_LEVELS_WON"));
    }
}
