/*
 * Puts the larger parts of the kit together into two sample pages, one of rewards and one a
 * ranking table. Rewards and Table each make a column of content and pass it to Page, which adds
 * the scenery, title, timer and corner buttons around it. Pair and Marker only shorten the rewards
 * page. Names, scores and prizes are written in here, so no game has to run.
 */
namespace Oravine.Tools.Gallery;

/// <summary>The parts of the kit from which the pages of features are built: scenery, prizes and tables.</summary>
internal static class KitPageScenes
{
    /// <summary>
    /// Goes through the states of a reward tile from top to bottom: both claimed, then one
    /// claimable beside one left in its default state, then both locked. The third level marker is
    /// written out in full because Marker has no way to set a tag, a lock or other art.
    /// </summary>
    [Template("kit/rewards")]
    private static SceneObject Rewards() => Page("headers/pass", 640, "Valley Pass", new Column(44)
    {
        Content =
        [
            new ProgressBar(0.7f, "14/20") { Tone = Tone.Green, Size = new(900, 72) },
            Pair(new("icons/bomb", "x1") { State = RewardState.Claimed }, new("icons/coins-medium", "600") { IsSpecial = true, State = RewardState.Claimed }),
            Pair(
                new("icons/card-pack-blue", claim: new("Claim", tone: Tone.Green)) { State = RewardState.Claimable },
                new("icons/life-infinite", "1h") { IsSpecial = true }),
            Pair(new("icons/magnet", "x1") { State = RewardState.Locked }, new("icons/chest-red") { IsSpecial = true, State = RewardState.Locked }),
            new RewardPanel("Next chest", new Picture("icons/chest") { Size = new(220) }) { Bar = { Value = 0.6f, Text = "3/5" } },
            new Row(50)
            {
                Content =
                [
                    new EventBadge("icons/cup") { Caption = "2d 4h", Badge = new("1") },
                    new EventBadge("icons/ticket", tone: Tone.Red) { Caption = "12d 6h" },
                    new EventBadge("icons/gift", tone: Tone.Pink) { Caption = "11:41:24", Badge = new("!") },
                    new EventBadge("icons/piggy-bank", tone: Tone.Blue) { Caption = "1,450" },
                    new EventBadge("icons/card-pack-green", tone: Tone.Orange),
                ],
            },
            new Row(60)
            {
                Padding = new(0, 0, 20, 0),
                Content = [Marker(27, Tone.Yellow, 260), Marker(28, Tone.Violet, 220),
                    new LevelMarker(180) { Tone = Tone.Red, Tag = "Hard", IsLocked = true, Picture = { Art = "valley/preview-league" }, Number = { Text = "29" } }],
            },
        ],
    });

    /// <summary>
    /// Makes eight rows out of two parallel lists. The place in the list decides the rank, the
    /// score, the avatar and the prize, so reordering the names moves them to other scores and
    /// faces.
    /// </summary>
    [Template("kit/table")]
    private static SceneObject Table()
    {
        string[] names = ["Captain Crumb", "Waffle Wizard", "Sir Hops", "Jellybean", "Pixel Pickle", "Turbo Turnip", "Snoozy Bear", "Chilly Bean"];
        string[] prizes = ["chest-red", "chest-blue", "chest-green", "coins-medium", "card-pack", "coins-small"];
        var rows = new Column(18);
        foreach (var (i, name) in names.Index())
        {
            var row = new TableRow();
            // Scores fall by 265 a row: 2480 for the first, 1420 for the fifth, which is marked as
            // the player's own, and 625 for the eighth. A much longer list would run below zero.
            row.Show(i + 1, name, $"{2480 - i * 265}", isOwn: i == 4);
            row.Avatar.Content = [new Picture($"avatars/{i}") { Inset = new(10) }, new Picture("frames/pond") { Inset = default }];
            // There are six prizes for eight names, so the check keeps the last two rows without
            // one and the index within the array.
            if (i < prizes.Length)
                row.Prize.Add(new Picture($"icons/{prizes[i]}") { Inset = default });
            rows.Add(row);
        }

        return Page("headers/tournament", 875, "Valley Cup", rows);
    }

    /// <summary>
    /// Hangs the list 44 units below the scenery, since offsets from the top are negative going
    /// down: a height of 640 puts it at -684, and 875 at -919. A new header height therefore moves
    /// the list along by itself, while the title, timer and buttons keep their places.
    /// </summary>
    private static Slot Page(string scenery, float height, string title, Element list) => new("Page")
    {
        Inset = default,
        Content =
        [
            new Valley(),
            new PlayArea
            {
                new Plate(Moulds.Bar with { Radius = 0 }) { Inset = default },
                new SceneryHeader(scenery, height),
                new Headline(title).At(Side.Top, 0, -76),
                Pill.Timer("2d 4h").At(Side.Top, 14, -256),
                SmallButton.WithIcon("icons/about", tone: Tone.Blue).At(Side.TopLeft, 36, -68),
                new CloseButton().At(Side.TopRight, -36, -68),
                list.At(Side.Top, 0, -height - 44),
            },
        ],
    };

    /// <summary>
    /// Only places the two tiles side by side. Callers set IsSpecial on the golden one themselves.
    /// </summary>
    private static Row Pair(RewardTile free, RewardTile golden) => new(120) { Content = [free, golden] };

    private static LevelMarker Marker(int level, Tone tone, float width) =>
        new(width) { Tone = tone, Number = { Text = $"{level}" }, Picture = { Art = "valley/preview-unknown" } };
}
