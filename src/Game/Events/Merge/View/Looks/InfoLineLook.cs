using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.Merge.View.Looks;

/// <summary>The line below a merge board that tells of the selected item.</summary>
public static class InfoLineLook
{
    private static readonly Mould Line = Moulds.Card with { Drop = 12, Blur = 14 };

    public static ItemSelectionInfoController Create()
    {
        var text = new LocalizedText(name: "Info") { Inset = new(150, 150, 12, 22), Style = Lettering.Plain(42), Color = Palette.Plum };
        var line = new Plate(Line, "Info line") { Size = new(1020, 156), Content = [text] };
        ItemSelectionInfoController? info = null;
        var about = SmallButton.WithIcon("icons/about", () => info!.OnInfoButtonClicked(), Tone.Blue);
        var trash = SmallButton.WithIcon("icons/trash", () => info!.OnDeleteButtonClicked(), Tone.Red);
        (about.Name, about.Anchor, about.Offset) = ("About", Side.Left, new(88, 6));
        (trash.Name, trash.Anchor, trash.Offset) = ("Delete", Side.Right, new(-88, 6));
        line.Content = [about, trash];

        Scenario Switch(SmallButton button, bool isOn) => line.Plays(_ => button.Interactable = isOn);
        return info = line.With(new ItemSelectionInfoController(text)
        {
            InfoButtonEnabledScenario = Switch(about, true), InfoButtonDisabledScenario = Switch(about, false),
            TrashButtonEnabledScenario = Switch(trash, true), TrashButtonDisabledScenario = Switch(trash, false),
            LocalizationDataList =
            [
                new(LocalizationKeyType.EmptyState, "merge_info_empty", "Merge equal items to grow them"),
                new(LocalizationKeyType.LockedState, "merge_info_locked", "{0}: merge an equal item into it"),
                new(LocalizationKeyType.BlockedState, "merge_info_blocked", "Merge beside the box to open it"),
                new(LocalizationKeyType.ItemMaxState, "merge_info_item_max", "{0}: fully grown"),
                new(LocalizationKeyType.CollectibleMaxState, "merge_info_collectible_max", "{0}: tap twice, quickly, to collect it"),
                new(LocalizationKeyType.ItemLowState, "merge_info_item_low", "{0}: drop it on its match"),
                new(LocalizationKeyType.CollectibleLowState, "merge_info_collectible_low", "{0}: merge two for more, or tap twice, quickly, to collect"),
                new(LocalizationKeyType.SpawnerState, "merge_info_spawner", "{0}: make room beside it, or tap it"),
                new(LocalizationKeyType.UpgradeItemState, "merge_info_upgrade", "{0}: tap twice, quickly, to get more with every tap"),
                new(LocalizationKeyType.FeedItemState, "merge_info_feed", "{0}: tap twice, quickly, to feed it"),
                new(LocalizationKeyType.ProducerState, "merge_info_producer", "{0}: tap again for something new"),
            ],
        });
    }
}
