using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.AreYouSure.Achievements;

namespace Oravine.Game.Play.AreYouSure.Views;

/// <summary>How a number of achievements stands: so many in a row, at such a size.</summary>
internal sealed record AreYouSureTooltipView(int ContentCount, int ItemsInRow, float Scale);

/// <summary>The achievements that the player stands to lose, as tiles.</summary>
internal sealed class AreYouSureContentTypeView : AreYouSureContentViewBase
{
    private const float RowWidth = 820;
    private const float TileHeight = 190;

    private static readonly AreYouSureTooltipView[] ContentTooltips =
    [
        new(1, 1, 1.3f), new(2, 2, 1), new(3, 2, 0.72f), new(4, 2, 0.72f), new(5, 3, 0.66f), new(6, 3, 0.66f), new(7, 4, 0.5f), new(8, 4, 0.5f),
    ];

    private readonly Column _contentItemsHolder = new(12, "Holder") { Inset = default };
    private IAssetManager _assets = null!;
    private ILogger _logger = null!;

    // The words lead to what follows them.
    public AreYouSureContentTypeView()
    {
        (Message.Dock, Showcase.Dock) = (Side.Top, Side.Bottom);
        Showcase.Add(_contentItemsHolder);
    }

    [Inject]
    public void Inject(IAssetManager assets, ILogger logger) => (_assets, _logger) = (assets, logger);

    public override async Task<bool> TrySetContentView(IAreYouSureContentTypeData? contentTypeData)
    {
        if (contentTypeData is not AreYouSureContentTypeData { ContentItems.Count: > 0 } achievements)
            return true;
        var items = achievements.ContentItems.Where(item => item.Prefab is { Exists: true }).ToList();
        if (Array.Find(ContentTooltips, tooltip => tooltip.ContentCount == items.Count) is not { } layout)
        {
            _logger.Error($"Unable to find the required content tooltip, items: {items.Count}", AreYouSureConst.AreYouSureFeature);
            return false;
        }

        Message.Text = items is [{ ContentData: IExpertLevelContentItemData expert }] && expert.GetAttemptHeaderKey() is { Length: > 0 } key
            ? Text.Of(key, "")
            : Text.Of(achievements.CostsLife && !LifeSystemData.IsInLimitlessLife() ? "LEAVING_COSTS_LIFE_AND_ACHIEVEMENTS" : "LEAVING_COSTS_ACHIEVEMENTS");
        return await ShowItems(items, layout);
    }

    private async Task<bool> ShowItems(List<IAreYouSureContentItem> items, AreYouSureTooltipView layout)
    {
        var made = 0;
        try
        {
            foreach (var chunk in items.Chunk(layout.ItemsInRow))
            {
                // Laid out at full size, so that small tiles lose nothing but their size.
                var row = new Row(24) { Size = new(RowWidth / layout.Scale, TileHeight), Scale = new(layout.Scale) };
                _contentItemsHolder.Add(new Slot("Row") { Size = new(RowWidth, TileHeight * layout.Scale), Content = [row] });
                foreach (var item in chunk)
                    made += await ShowItem(item, row) ? 1 : 0;
            }

            return made > 0;
        }
        catch (Exception e)
        {
            _logger.Error($"failed to load achievements, items: {made}, {e}", AreYouSureConst.AreYouSureFeature);
            return false;
        }
    }

    private async Task<bool> ShowItem(IAreYouSureContentItem item, Row row)
    {
        var tile = (await _assets.InstantiateAsync(item.Prefab?.Asset, new(AreYouSureConst.AreYouSureFeature), row)).Result;
        tile?.Get<IAreYouSureContentItemView>()?.Init(item.ContentData);
        return tile != null;
    }
}
