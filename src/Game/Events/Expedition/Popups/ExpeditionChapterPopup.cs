/*
 * Announces a chapter's scene over the signal bus when it is shown, before the base showing
 * starts, so that other parts of the expedition can take up its holder.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Looks;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.Popups;

/// <summary>The scene of a chapter. It is handled like a pop-up, but stands in the expedition's own world.</summary>
public sealed class ExpeditionChapterPopup : PopupViewBase
{
    public required ExpeditionChapterHolder ChapterHolder { get; init; }

    public ChapterReplacementsConfig? ReplacementsConfig { get; init; }

    public void SetCamera(Camera? camera) => ChapterHolder.SetCamera(camera);

    public void InitView(ExpeditionChapterHolder chapterHolder, ChapterReplacementsConfig? replacementsConfig)
    {
        // The order is fixed: first the chapter, then the notice that it is initialized, and last
        // the character that may replace the usual one. Without a config, or with one that names
        // no character, the last signal is left out.
        SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionChapterHolder>>().Invoke(chapterHolder);
        SignalBus.Get<ExpeditionChapterPopupInitializedSignal>().Invoke();
        if (replacementsConfig?.ExpeditionCharacterReplacement is { } character)
            SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionCharacterHolder>>().Invoke(character);
    }

    public override Task ShowAsync()
    {
        InitView(ChapterHolder, ReplacementsConfig);
        return base.ShowAsync();
    }
}
