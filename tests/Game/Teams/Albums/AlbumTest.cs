using Oravine.Backend;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Teams.CardAlbums;

namespace Oravine.Game.Tests.Teams.Albums;

/// <summary>A game in the first week of an album's season.</summary>
public abstract class AlbumTest : IDisposable
{
    protected const string FirstRound = "album-20270301";

    protected TestGame Game { get; } = new() { Level = 30, HasAlbum = true, Date = new(2027, 3, 2, 12, 0, 0) };

    protected static int Coins => PlayerData.Coin;

    protected BackOffice Office => Game.Backend.Server.Office;

    protected AlbumSeasonDataModel Season => Game.Album().ActiveEvent!.DataModel;

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        Game.Dispose();
    }

    protected string[] CardsOf(string setId) => [.. Game.AlbumData().SetsData[setId].CardsData.Keys];

    protected void Restart()
    {
        Game.Restart();
        Game.RunUntilFirstScreen();
        Game.RunUntil(() => Game.Album().IsActive);
    }

    /// <summary>Claims whatever asks for it, until the lobby is quiet. Returns how many sets and albums were celebrated.</summary>
    protected int ClaimAll()
    {
        var celebrated = 0;
        for (var quiet = 0; quiet < 12 && !Game.IsVisible("Album button"); quiet++)
        {
            celebrated += Game.CanPress("Claim reward") ? 1 : 0;
            if (Array.Find(["Claim reward", "CLAIM"], Game.CanPress) is { } button)
            {
                Game.Press(button);
                quiet = 0;
            }

            Game.Run(0.6);
        }

        return celebrated;
    }
}
