using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Play.AreYouSure.Achievements;
using static Oravine.Game.Play.AreYouSure.AreYouSureContentType;

namespace Oravine.Game.Play.AreYouSure.Views;

/// <summary>The middle of the panel: a picture or a few tiles, and a line that says what they mean.</summary>
internal sealed class AreYouSureContentComponentView : Element
{
    private const int TilesInRow = 2;

    private readonly Column _holder = new(12, "Holder") { Dock = Side.Top, Size = new(820, 290) };
    private readonly Label _message = new(name: "Message") { Dock = Side.Bottom, Size = new(820, 130), Style = Lettering.Plain(50), Color = Palette.Plum };

    public AreYouSureContentComponentView() : base("Content")
    {
        (Dock, Offset, Size) = (Side.Top, new(0, -74), new(820, 430));
        Content = [_holder, _message];
    }

    /// <summary>False when there is nothing to show for it, and the step is to be skipped.</summary>
    public async Task<bool> SetupContentComponent(AreYouSureContentComponentData data, IAssetManager assets)
    {
        foreach (var shown in _holder.Children.ToList())
        {
            shown.Active = false;
            shown.Destroy();
        }

        switch (data.ContentData)
        {
            case AreYouSureContentTypeData achievements:
                return await ShowAchievements(achievements.ContentItems, assets);
            case AreYouSureRewardsContentViewData { RewardsData: var rewards }:
                _message.Text = Text.Of(rewards.Rewards.Count == 1 ? "PLAY_ON_BRINGS_GIFT" : "PLAY_ON_BRINGS_GIFTS");
                ShowTiles([.. RewardsUtil.GetAggregatedGiftsFromGenericRewards(rewards).Select(gift => new RewardTile(GiftLook.IconOf(gift), GiftLook.AmountOf(gift)))]);
                return true;
        }

        if (Describe(data) is not var (art, badge, message))
            return false;
        var picture = new Picture(art) { Size = new(270), Shadow = 12 };
        if (badge != null)
            picture.Add(new Badge(badge, badge[0] == '+' ? Palette.Green : Palette.Red) { Anchor = Side.TopRight, Offset = new(-10, -40), Scale = new(1.6f) });
        _holder.Add(picture);
        _message.Text = message;
        return true;
    }

    private static (string Art, string? Badge, Text Message)? Describe(AreYouSureContentComponentData data) => data.ContentType switch
    {
        OutOfSpace => ("icons/add-slot", null, Text.Of("PLAY_ON_MAKES_ROOM")),
        OutOfTime when data.ContentData is ReviveContentTypeData { ReviveSeconds: var seconds } => ("icons/clock", $"+{seconds}", Text.Of("PLAY_ON_GIVES_TIME", "", seconds)),
        HoleBomb or HoleBombFree => ("icons/bomb", null, Text.Of("OVER_BOMB_REASON")),
        Ice => Blocked("icons/ice"),
        Weight => Blocked("icons/weight"),
        LockedJelly => Blocked("icons/lock"),
        Crate => Blocked("icons/crate"),
        NestingJelly => Blocked("icons/nesting"),
        Cone or CupcakeTray => Blocked("icons/exclamation"),
        OutOfSpaceLoseLife or OutOfTimeLoseLife or HoleBombLoseLife or QuitLoseLife => ("icons/heart", "-1", Text.Of("LEAVING_COSTS_LIFE")),
        DailyPuzzleLoseLife or QuitDailyPuzzle => ("icons/ticket", "-1", Text.Of("LEAVING_COSTS_TICKET")),
        QuitGeneral => ("icons/life-infinite", null, Text.Of("LEAVING_IS_FREE")),
        _ => null,
    };

    private static (string, string?, Text) Blocked(string art) => (art, null, Text.Of("PLAY_ON_CLEARS_THE_WAY"));

    private async Task<bool> ShowAchievements(IReadOnlyList<IAreYouSureContentItem> items, IAssetManager assets)
    {
        var tiles = new List<SceneObject>();
        foreach (var item in items)
        {
            if ((await assets.InstantiateAsync(item.Asset, new(AreYouSureConst.AreYouSureFeature), _holder)).Result is not { } tile)
                continue;
            tile.Get<IAreYouSureContentItemView>()?.Init(item.ContentData);
            tiles.Add(tile);
        }

        _message.Text = items is [{ ContentData: IExpertLevelContentItemData expert }] && expert.GetAttemptHeaderKey() is { Length: > 0 } key
            ? Text.Of(key, "")
            : Text.Of("LEAVING_COSTS_ACHIEVEMENTS");
        ShowTiles(tiles);
        return tiles.Count > 0;
    }

    private void ShowTiles(List<SceneObject> tiles)
    {
        var scale = tiles.Count > TilesInRow ? 0.72f : 1;
        foreach (var chunk in tiles.Chunk(TilesInRow))
        {
            var row = new Row(24) { Size = new(820, 190 * scale), Scale = new(scale) };
            _holder.Add(row);
            foreach (var tile in chunk)
                row.Add(tile);
        }
    }
}
