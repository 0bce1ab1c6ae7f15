using System.IO.Compression;
using System.Text.Json.Nodes;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Milestones;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Scripted.Views;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Harness;

/// <summary>An event for the script "workbench", which tries all that a host offers, and the page on which it does so.</summary>
public static class ScriptWorkbench
{
    public const string Event = "workbench-20270201";
    public const string Icon = "Acorn Drop icon";
    public const string Page = "Workbench";

    private static readonly (string Asset, string Template)[] Looks =
    [
        ("popup", "Tests/Workbench"), ("icon", "Scripted/AcornDropIcon"), ("extra", "Tests/WorkbenchExtra"), ("tutorial", "Scripted/Tutorial"),
        ("tooltip", "Rewards/Prefabs/Tooltip/RewardsTooltip"), ("thing", "Tests/WorkbenchThing"),
    ];

    /// <summary>Puts the event into the calendar of a game that has not started yet.</summary>
    /// <param name="harm">What the script does to the game instead of its work, if anything: "loop", "error", "memory" or "recursion".</param>
    public static TestGame Prepare(TestGame game, string? harm = null)
    {
        Templates.Register("Tests/Workbench", BuildPage);
        Templates.Register("Tests/WorkbenchExtra", () => Popup("Extra", "extra", []));
        Templates.Register("Tests/WorkbenchThing", () => new Slot("Thing"));
        (game.Level, game.Date) = (34, new(2027, 2, 1, 12, 0, 0));
        game.Backend.Edit("calendar", calendar => calendar["events"]!["workbench"] = Entry(Theme(game), harm));
        return game;
    }

    /// <summary>Lets the script do all it can. It also asks for the store, and goes on with a message that coins are missing.</summary>
    public static JObject Run(TestGame game)
    {
        game.PressWhenReady(Icon);
        game.RunUntil(() => Report(game) != null);
        return Report(game)!;
    }

    /// <summary>What the script has noted: "used", the names of all operations, and "faults".</summary>
    private static JObject? Report(TestGame game) => game.Get<IMiniGamesBalanceData>().GetState(Event)?.MiniGameState is { Length: > 0 } state
        ? JObject.Parse(state)["report"] as JObject
        : null;

    private static JsonNode Entry(string theme, string? harm) => JsonNode.Parse($$"""
        {
          "type": "mini_game", "fromLevel": 34, "keptDays": 2, "runs": [{ "day": 1, "days": 2 }],
          "data": {
            "eventSubType": "dynamic_mini_game",
            "theme": { "id": "workbench", "clientAssets": [{{string.Join(", ", Looks.Select(look => $$"""{ "name": "{{look.Asset}}", "url": "{{theme}}" }"""))}}] },
            "config": {
              "generalSettings": {
                "initialCurrency": 20, "currencyType": "DynamicCurrency", "dynamicCurrencyName": "nuts",
                "currencyPerLevel": [{ "from": 1, "regularLevel": 1, "hardLevel": 1, "superHardLevel": 1 }],
                "stages": [{ "index": 0, "goal": 1, "rewards": [{{Coins(10)}}] }, { "index": 1, "goal": 100, "rewards": [{{Coins(20)}}] }]
              },
              "miniGameConfig": { "script": "workbench", "parameters": { "harm": "{{harm}}" }, "rewardCatalog": { "prize": [{{Coins(5)}}] } }
            }
          }
        }
        """)!;

    private static string Coins(int amount) => $$"""{ "type": "basic", "rewardType": 0, "subType": 4, "amount": {{amount}} }""";

    private static string Theme(TestGame game)
    {
        Directory.CreateDirectory(game.DataFolder);
        var file = Path.Combine(game.DataFolder, "workbench.bundle");
        if (File.Exists(file))
            return new Uri(file).AbsoluteUri;
        using var archive = ZipFile.Open(file, ZipArchiveMode.Create);
        foreach (var (asset, template) in Looks)
        {
            using var look = new StreamWriter(archive.CreateEntry($"{asset}.look").Open());
            look.Write($$"""{ "template": "{{template}}" }""");
        }

        return new Uri(file).AbsoluteUri;
    }

    private static SceneObject BuildPage()
    {
        var material = new Material("Wood", Color.White, Shading.Flat);
        material.Properties.Set("_Amount", 1f);
        material.Properties.Set("_Tint", Color.White);
        material.Properties.Set("_Way", Vector4.Zero);
        var picture = new Picture("icons/star", "Picture") { Size = new(120), Material = material };
        var text = new LocalizedText(name: "Text") { Size = new(600, 80), Style = Lettering.Body };
        var timer = new LocalizedText(name: "Timer") { Size = new(300, 60), Style = Lettering.Body };
        var timerView = new TimerView(timer);
        var leaf = new Slot("Leaf") { Size = new(20) };
        var box = new Slot("Box") { Size = new(100), Content = [new TutorialObject("")] };
        var target = new Slot("Target") { Size = new(100), Content = [new TutorialObject("")] };
        var scroll = new ScrollArea { Size = new(300, 200), Content = [new Slot("Long") { Size = new(300, 900) }] };
        var animator = new Animator().Add(new Clip("Rise", 1, false).X("", Curve.Linear(0, 0, 1, 10)));
        var skeleton = new ClipSkeleton().Add(new("wave", 1, false)).Add(new("idle", 1, true));
        var source = new AudioSource();
        var particles = new ParticleElement(new() { PlaysOnEnable = false });
        var (holder, collect) = (RewardHolders.Single(120), RewardHolders.Collectables(120));
        var wave = new Scenario { _ => box.ScaleTo(1.1f, 0.2f), _ => box.ScaleTo(1, 0.2f) };
        var child = new DynamicMiniGameBehaviour { Controller = "child" };
        var (bar, barView) = StageBar();
        List<DynamicMiniGameViewBinding> bindings =
        [
            new("picture", picture), new("text", text), new("timer", timerView), new("leaf", leaf), new("box", box), new("scroll", scroll),
            new("animator", animator), new("skeleton", skeleton), new("audio", source), new("particles", particles.Source), new("holder", holder), new("collect", collect),
            new("child", child), new("target", target), new("bar", barView), new("sprite", Pictures.Get("icons/star", 100)), new("clip", AudioClip.Get("placed1")),
            new("font", Lettering.Heavy(40)), new("material", material), new("mesh", Meshes.Ball(1)),
        ];
        Element[] controls = [new SmallButton("Try") { Name = "Try" }, new Slider { Size = new(300, 40) }, new Switch(), new InputField { Size = new(300, 60) }];
        bindings.AddRange(controls.Zip(["button", "slider", "toggle", "input"], (control, name) => new DynamicMiniGameViewBinding(name, control)));
        Element[] shown = [text, timer, picture, .. controls, scroll, bar, holder.Element, collect.Element, target, leaf];
        var view = new DynamicMiniGameBehaviour
        {
            Controller = "bench", Bindings = bindings, Scenarios = [new("wave", wave)],
            SpawnPrefabs = [new("piece", () => new Slot("Piece") { Content = [new DynamicMiniGameBehaviour { Controller = "piece" }] })],
        };
        return Popup(Page, view,
        [
            wave, new Column(16) { Content = [.. shown] }, box, new SceneObject("Figure") { animator, source }, new SceneObject("Skeleton") { skeleton },
            particles, new Slot("Child") { Content = [child] },
        ]);
    }

    private static SceneObject Popup(string name, string controller, SceneItem[] content) => Popup(name, new DynamicMiniGameBehaviour { Controller = controller }, content);

    private static SceneObject Popup(string name, DynamicMiniGameBehaviour script, SceneItem[] content)
    {
        var view = new DynamicMiniGamePopupView();
        return new Slot(name) { Inset = default, Content = [new Dim(), new Panel(name, view.Close) { Size = new(1000, 1500), Content = content }, view, script] };
    }

    private static (Element Element, MilestoneBarView View) StageBar()
    {
        var fill = new ProgressBar { Size = new(600, 50) };
        var (along, end) = (new Slot("Marks") { Size = new(600, 0) }, new Slot("Last mark"));
        var floatBar = new GenericFloatProgressBar
        {
            MaxDurationSeconds = 0.2f, ProgressTweener = new() { Accessor = new GenericFloatAccessor(() => fill.Value, value => fill.Value = value) },
        };
        var view = new MilestoneBarView { MilestoneViewPrefab = Mark, LastMilestoneViewPrefab = Mark, MilestoneViewParent = along, LastMilestoneHolder = end, FloatProgressBar = floatBar };
        return (new Slot("Bar") { Size = new(600, 60), Content = [fill, along, end, floatBar, view] }, view);
    }

    private static MilestoneView Mark()
    {
        var target = new Label(name: "Target") { Style = Lettering.Body };
        var view = new MilestoneView { TargetText = target };
        _ = new Slot("Mark") { Size = new(60), Content = [target, view] };
        return view;
    }
}
