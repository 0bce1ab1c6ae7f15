/*
 * Checks the lookup tables behind gifts, themes, plants, icon colours, quotes and gift boxes: the
 * right entry is found, its picture exists and its text is localised. The tests call static
 * getters or default sets directly and put nothing on the stage; only the quote test moves the
 * host's clock. Some tables remember lookups, so the order of calls matters where caching is
 * checked.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.GameItems;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Items;

namespace Oravine.Game.Tests.Interface;

public sealed class ItemTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// The two tables number the same gift differently: MultiplierBy2 is 14 in one and 10 in the
    /// other. For boosters the sort chooses the entry, so 2 gives 6 and 3 gives 19.
    /// </summary>
    [Theory]
    [InlineData(GiftType.Coin, 0, 0, 0)]
    [InlineData(GiftType.Life, 0, 1, 1)]
    [InlineData(GiftType.Booster, 2, 6, 6)]
    [InlineData(GiftType.Booster, 3, 19, 15)]
    [InlineData(GiftType.LimitedBooster, 3, 18, 14)]
    [InlineData(GiftType.MultiplierBy2, 0, 14, 10)]
    [InlineData(GiftType.NewPrebooster, 2, 21, 9)]
    [InlineData(GiftType.NewLimitedPrebooster, 3, 22, 16)]
    [InlineData(GiftType.VanityTokenCurrency, 0, 25, 19)]
    public void Every_gift_has_a_picture(GiftType type, int sort, int item, int goldTileItem)
    {
        var gift = new GiftData(1, sort, type);
        var (seen, onBar) = (SimpleGiftDataViewerData.GetGSimpleGiftDataViewerDataWithGiftData(gift)!, GoldTileProgressRewardTypeItem.GetGoldTileProgressRewardTypeItemWithGiftData(gift)!);
        Assert.Equal((item, goldTileItem), (seen.Id, onBar.Id));
        Assert.True(Pictures.Has(seen.GiftSprite) && Pictures.Has(onBar.RewardSprite));
    }

    /// <summary>
    /// Sort 4 has no booster entry, and the lookup must throw rather than return null.
    /// </summary>
    [Fact]
    public void An_unknown_booster_is_an_error() =>
        Assert.Throws<ArgumentOutOfRangeException>(() => SimpleGiftDataViewerData.GetGSimpleGiftDataViewerDataWithGiftData(new(1, 4, GiftType.Booster)));

    [Fact]
    public void What_a_table_lacks_is_looked_for_once()
    {
        Assert.False(ThumbnailThemeData.IdExist(77));
        // Holds only after the failed lookup above: the miss itself is cached, so the table is not
        // searched again for 77.
        Assert.True(GameItemManager.IsAvailableInCache(ThumbnailThemeData.TableName, 77));
        var theme = ThumbnailThemeData.GetThemeDataWithThemeId(1)!;
        // A repeated lookup returns the same instance, so assets set on it below are seen by later
        // callers too.
        Assert.Same(theme, ThumbnailThemeData.GetThemeDataWithThemeId(1));
        Assert.True(Pictures.Has(((ResourceAsset)theme.ThumbnailAsset).ResourcesPath));
        var (local, remote) = (new ResourceAsset("local"), new ResourceAsset("remote"));
        theme.SetLocalAsset(local);
        Assert.Equal(local, theme.ThumbnailAsset);
        theme.SetRemoteAsset(remote);
        // A remote asset outranks a local one, even when the local one is set afterwards.
        theme.SetLocalAsset(local);
        Assert.Equal(remote, theme.ThumbnailAsset);
    }

    [Fact]
    public void There_is_an_icon_of_every_colour()
    {
        var icons = Enumerable.Range(1, 9).Select(id => IconTypeData.GetIconTypeData(id)!).ToList();
        // Ids 1 to 9 must follow the order of the enum values, so a new colour needs an entry at
        // the matching id.
        Assert.Equal(Enum.GetValues<IconColors>(), icons.Select(icon => icon.IconColor));
        Assert.All(icons, icon => Assert.True(Pictures.Has(((ResourceAsset)icon.IconSprite).ResourcesPath)));
    }

    [Fact]
    public void A_plant_grows_in_every_month()
    {
        // Months are counted from 0 in the year's data, hence month - 1. Each entry there is the
        // key of a plant's container.
        var plants = Enumerable.Range(1, 12).Select(month => PlantStagesContainer.GetPlantStagesContainer(PlantYearDataContainer.GetPlantYearDataContainer(2031)!.Months[month - 1])!).ToList();
        Assert.All(plants, plant => Assert.All(plant.PlantStages, art => Assert.True(Pictures.Has(art))));
        Assert.All(plants, plant => Assert.NotNull(Localisation.Find(plant.PlantNameLocalizationId)));
        Assert.Null(plants[0].GetPlantStageSprite(-1));
        // Valid stages run from 0 to MaxStage - 1; outside them the answer is null, not an
        // exception.
        Assert.Null(plants[0].GetPlantStageSprite(plants[0].MaxStage));
    }

    [Fact]
    public void What_the_lobby_and_its_themes_show_is_drawn()
    {
        var stages = Enumerable.Range(1, 12).Select(id => PlantLobbyStageContainer.GetPlantLobbyStageContainer(id)!).ToList();
        // Each lobby plant has the four stages 0 to 3, and the line below checks that -1 and 4
        // give null.
        Assert.All(stages, plant => Assert.All(Enumerable.Range(0, 4), stage => Assert.True(Pictures.Has(plant.GetImage(stage)!))));
        Assert.Equal((null, null), (stages[0].GetImage(-1), stages[0].GetImage(4)));
        Assert.All([1, 2, 3, 4], id => Assert.True(Pictures.Has(CollectionThemeData.GetCollectionThemeDataWithThemeId(id)!.CollectionSprite)));
        var theme = UiThemeSet.Default;
        // Reads the string properties by reflection and skips those that are null. A new string
        // property on the theme set is thus tested as a picture name without any change here.
        Assert.All(
            typeof(UiThemeSet).GetProperties().Where(part => part.PropertyType == typeof(string)).Select(part => (string?)part.GetValue(theme)).OfType<string>(),
            art => Assert.True(Pictures.Has(art), art));
    }

    [Fact]
    public void Colours_are_called_by_the_nearest_name()
    {
        Assert.Equal("Red", ColorNames.ColorToName(Color.Hex("#F04050")));
        // With "Red" excluded, the next nearest name has to be returned.
        Assert.NotEqual("Red", ColorNames.ColorToName(Color.Hex("#F04050"), ["Red"]));
        Assert.All(ColorNames.DefaultColorNames.Colors, entry => Assert.NotNull(Localisation.Find(ColorNames.ColorToLocalizationId(entry.Name))));
        var white = ColorNames.LABColor.Of(Color.White);
        // White has lightness 100 and no colour component; rounding absorbs the small errors of
        // the conversion.
        Assert.Equal((100, 0, 0), (MathF.Round(white.L, 2), MathF.Round(white.A, 1), MathF.Round(white.B, 1)));
        Assert.Equal(0, ColorNames.LABColor.Of(Color.Black).L, 3);
    }

    [Fact]
    public void The_quote_changes_once_a_day()
    {
        var quotes = InsprationalQuotesContainer.Default;
        var shown = new List<InsprationalQuote>();
        // One sample an hour, for as many days as there are quotes.
        for (var hour = 0; hour < 24 * quotes.Quotes.Count; hour++)
        {
            shown.Add(quotes.GetRandomQuote());
            _host.Clock.Advance(3600);
        }

        Assert.Equal(quotes.Quotes.Count, shown.Distinct().Count());
        // With N quotes, N changes make N + 1 runs. Sampling therefore begins partway through a
        // day, and the last run repeats a quote already shown, which is why the distinct count
        // stays N.
        Assert.Equal(quotes.Quotes.Count, shown.Zip(shown.Skip(1)).Count(pair => pair.First != pair.Second));
        Assert.All(quotes.Quotes, quote => Assert.NotNull(Localisation.Find(quote.GetLocalizationId())));
        // An index equal to the count wraps round to the first quote.
        Assert.Equal(quotes.Quotes[0], quotes.GetQuoteWithIndex(quotes.Quotes.Count));
    }

    [Fact]
    public void Gift_boxes_come_in_whole_colours()
    {
        // The current colour is static, so it is set before Current is read.
        GiftBoxColorsContainer.CurrentColor = 5;
        Assert.Equal("blue", GiftBoxColorsContainer.Current.Name);
        // Each box needs its back, bottom, top and complete picture; one missing part fails the
        // test.
        Assert.All(GiftBoxColorsContainer.DefaultGiftBoxContainer.GiftBoxPartses, box =>
            Assert.All([box.BackPartSprite, box.BottomPartSprite, box.TopPartSprite, box.CompletePartSprite], art => Assert.True(Pictures.Has(art))));
    }
}
