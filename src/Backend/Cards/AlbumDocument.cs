using System.Text.Json.Nodes;
using Oravine.Backend.Content;

namespace Oravine.Backend.Cards;

/// <summary>The album that every season and round shows: its theme, sets, cards and packs.</summary>
internal sealed class AlbumDocument(BackendOptions options) : Document<JsonObject>(options, "album")
{
    private const int MostStars = 5;

    protected override JsonObject Read(Member root)
    {
        root.AllowOnly("theme", "config", "analytics");
        HashSet<string> cardIds = [];
        foreach (var (index, set) in root["config"]["sets"].Items().Index())
        {
            if (set["position"].Whole() != index + 1)
                throw set["position"].Fault("must count the sets from 1");
            if (!set["rewards"].Items().Any())
                throw set["rewards"].Fault("must hold a reward");
            foreach (var card in set["cards"].Items())
            {
                card["rarity"].Whole(least: 1, most: MostStars);
                card["asset"]["sprite"].Text();
                if (!cardIds.Add(card["id"].Text()))
                    throw card["id"].Fault("must be unique in the album");
            }
        }

        return root.Object();
    }
}
