/*
 * Shows the expedition's chapters as scenery, mostly without entering an expedition. Show starts
 * the game, loads a chapter's bundle into a fresh view, puts the explorer in it and waits for the
 * pictures; it returns the holder, which the other helpers build on. ShowItems also reads the
 * chapter's backend file and installs the first state of what stands at each spot, then ShowWhole
 * pulls the camera back.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Events.Expedition.World.Scenery;
using Oravine.Harness.Expedition;

namespace Oravine.Tools.Gallery;

/// <summary>The chapters of the expedition, without a run.</summary>
internal static class ExpeditionWorldScenes
{
    [PlayedScene("expedition/orchard")]
    private static void Orchard(TestGame game) => Show(game, "orchard");

    [PlayedScene("expedition/pond")]
    private static void Pond(TestGame game) => Show(game, "pond");

    [PlayedScene("expedition/workshop")]
    private static void Workshop(TestGame game) => Show(game, "workshop");

    [PlayedScene("expedition/orchard-whole")]
    private static void Whole(TestGame game)
    {
        ShowWhole(Show(game, "orchard"));
    }

    /// <summary>
    /// Fits the camera to the height of the hard bounds and centres it on them. The width seen
    /// follows from the camera's shape, and Z stays as it was.
    /// </summary>
    private static void ShowWhole(ExpeditionChapterHolder holder)
    {
        holder.Camera!.Height = holder.ChapterBounds.HardBounds.Height;
        holder.Camera.Owner.WorldPosition = new(holder.ChapterBounds.HardBounds.Center, holder.Camera.Owner.WorldPosition.Z);
    }

    /// <summary>A chapter without its fog, with all that can be done in it.</summary>
    private static void ShowItems(TestGame game, string id)
    {
        // The file holds the chapter under its own id, so c1.json is read and then its "c1".
        var chapter = JObject.Parse(File.ReadAllText(ContentFolder.File($"backend/expedition/{id}.json")))[id]!;
        var holder = Show(game, (string)chapter["looks"]!);
        foreach (var fog in holder.FogHolders)
            fog!.Owner.Active = false;
        var installed = new List<Task>();
        foreach (var (interaction, data) in (JObject)chapter["interactions"]!)
        {
            // Only the first step of a spot is installed, so that later ones don't pile up on it:
            // "c1_s1_r1_i2_d1" goes to the holder "1_1_2", while "c1_s1_r1_i2_d2" is passed over.
            if (interaction.Split('_') is [_, var stage, var road, var place, "d1"])
                installed.Add(Install(data!, holder.NonLinearSpawnHolders[$"{stage[1..]}_{road[1..]}_{place[1..]}"].ItemContainer!));
        }

        // All loads must be done before the pictures are checked, because pictures that are not
        // there yet can't hold the check back, and All is true for none at all.
        game.Finish(Task.WhenAll(installed));
        game.RunUntil(() => holder.GetAllBelow<WorldPicture>().All(picture => picture.Renderer.Sprite != null));
        ShowWhole(holder);

        // Without a library the item comes from the chapter's own theme, for looks "pond" from
        // themes/chapter-pond/library.json; any other library is read from the expedition theme.
        // First throws if no item has the name.
        Task Install(JToken data, SceneObject place)
        {
            var library = (string?)data["library"] ?? "library";
            var theme = library == "library" ? $"chapter-{chapter["looks"]}" : "expedition";
            var items = JObject.Parse(File.ReadAllText(ContentFolder.File($"backend/themes/{theme}/{library}.json")))["items"]!;
            var state = (string)items.First(item => (string?)item["itemName"] == (string?)data["item"])["interactionStates"]![0]!;
            var bundle = game.Get<IRemoteBundlesService>().Register($"themes/{theme}.bundle");
            return game.Get<IAssetManager>().InstantiateAsync(bundle.GetAsset(state), new("Gallery"), place);
        }
    }

    [PlayedScene("expedition/orchard-items")]
    private static void OrchardItems(TestGame game) => ShowItems(game, "c1");

    [PlayedScene("expedition/pond-items")]
    private static void PondItems(TestGame game) => ShowItems(game, "c2");

    [PlayedScene("expedition/workshop-items")]
    private static void WorkshopItems(TestGame game) => ShowItems(game, "c3");

    /// <summary>A run that has just begun.</summary>
    [PlayedScene("expedition/begun")]
    private static void Run(TestGame game) => game.WithExpedition().EnterExpedition();

    /// <summary>
    /// A plain template: the gallery itself starts the game and closes its screens before adding
    /// it.
    /// </summary>
    [Template("expedition/controls")]
    private static SceneObject Controls() => Templates.Create("Expedition/Hud");

    /// <summary>
    /// The view comes first, since its container is the parent of the chapter and its camera is
    /// handed to the holder.
    /// </summary>
    private static ExpeditionChapterHolder Show(TestGame game, string chapter)
    {
        game.Start().Screens.CloseAllScreensNow();
        var assets = game.Get<IAssetManager>();
        var view = Stage.Add(Templates.Create("Expedition/ViewHolder")).Get<ExpeditionViewHolder>()!;
        var bundle = game.Get<IRemoteBundlesService>().Register($"themes/chapter-{chapter}.bundle");
        var scene = game.Finish(assets.InstantiateAsync(bundle.GetAsset("chapter"), new("Gallery"), view.Container)).Result!;
        var holder = scene.Get<ExpeditionChapterHolder>()!;
        holder.SetCamera(view.Camera);
        var explorer = Templates.Create("Expedition/Explorer");
        holder.CharacterContainer!.Add(explorer);
        explorer.Get<ExpeditionCharacterHolder>()!.Skeleton!.SetAnimation("idle-half", loops: true);
        var start = holder.CharacterContainer.WorldPosition;
        // The camera stands 7 above the explorer's start and never left of 5.1: a start at X 3
        // gives 5.1, one at 8 gives 8.
        view.Camera.Owner.WorldPosition = new(Math.Max(start.X, 5.1f), start.Y + 7, -1000);
        // The chapter and the explorer both hang below the view, so this waits for the sprites of
        // both.
        game.RunUntil(() => view.GetAllBelow<WorldPicture>().All(picture => picture.Renderer.Sprite != null));
        return holder;
    }
}
