using Newtonsoft.Json;
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.Merge.View.Items;
using Oravine.Game.Events.Merge.View.Looks;

namespace Oravine.Game.Events.MergeGames.Assets;

/// <summary>How an item looks. A theme has a record of each of its event's items.</summary>
/// <param name="Art">A drawing in the folder "merge".</param>
/// <param name="PaysRewards">The item says what it can be collected for.</param>
/// <param name="Produces">The item says what a tap costs.</param>
public sealed record MergeGameItemAsset(string Art, bool PaysRewards = false, bool Produces = false)
{
    private const float TextureSize = 256;
    private const float LowResolutionTextureSize = 96;

    [JsonIgnore] public Func<MergeGameItemView> Item => () => MergeItemLook.Create(Art, PaysRewards, Produces);

    [JsonIgnore] public Sprite? ItemTexture => Find(TextureSize);

    [JsonIgnore] public Sprite? LowResolutionItemTexture => Find(LowResolutionTextureSize);

    private Sprite? Find(float size) => Pictures.Has($"merge/{Art}") ? Pictures.Get($"merge/{Art}", size) : null;
}

/// <summary>The board of a merge event, as its theme names it among the game's templates.</summary>
public sealed record MergeGameBoardAsset(string Template)
{
    public MergeGameBoardView Create() => Templates.Create(Template).Get<MergeGameBoardView>() ?? throw new InvalidDataException($"'{Template}' is no board");
}
