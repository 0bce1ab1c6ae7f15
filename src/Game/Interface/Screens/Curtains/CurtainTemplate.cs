namespace Oravine.Game.Interface.Screens.Curtains;

internal static class CurtainTemplate
{
    private const float Step = 300;

    private static readonly string[] Toys = ["icons/star", "icons/heart", "icons/gift", "icons/cup", "icons/coin"];
    private static readonly string[] Crowns = ["icons/crown", "icons/league", "icons/star"];

    [Template(Curtain.Template)]
    private static SceneObject Build()
    {
        var blocker = new Slot("Input blocker") { Inset = default, Tappable = true, Active = false };
        var league = Moving("League curtain", Color.Hex("#FFC530"), Color.Hex("#E39A12"), Crowns, hasFixedPattern: true);
        // The configuration counts these; its types 2 and 3 leave the screens behind alone until the curtain has closed.
        CurtainModuleBase[] modules = [Wings(), Plain(), Moving("Curtain", Color.Hex("#8F7BE0"), Palette.Violet, Toys), Nothing()];
        return new Slot("Curtain")
        {
            Inset = default,
            Content =
            [
                modules[0].Owner, modules[1].Owner, modules[2].Owner, modules[3].Owner, league.Owner, blocker,
                new Curtain(blocker, modules, league),
            ],
        };
    }

    private static CurtainModuleBase Wings()
    {
        var left = Wing("Left wing", Side.Left, Side.Right);
        var right = Wing("Right wing", Side.Right, Side.Left);
        return On(new Slot("Wings") { Inset = default, Alpha = 0, Content = [left, right] }, new ClassicalCurtainModule(left, right));
    }

    private static Slot Wing(string name, System.Numerics.Vector2 anchor, System.Numerics.Vector2 pivot) => new(name)
    {
        AnchorMin = anchor with { Y = 0 }, AnchorMax = anchor with { Y = 1 }, Pivot = pivot,
        Content = [new Plate(new(Palette.Violet, Palette.Plum)) { Inset = default }],
    };

    private static CurtainModuleBase Plain() => On(
        new Slot("Plain curtain") { Inset = default, Alpha = 0, Content = [new Picture { Inset = default, Color = Palette.Violet }] },
        new CurtainWithSimplestWay());

    private static CurtainModuleBase Nothing() => On(new Slot("No curtain"), new CurtainModuleBase());

    private static CurtainModuleBase Moving(string name, Color top, Color bottom, string[] icons, bool hasFixedPattern = false)
    {
        var pattern = new CurtainPattern(icons, Step) { Alpha = 0.16f };
        var logo = LoadingPanel.Logo().At(Side.Center);
        var sign = new Picture(icons[0]) { Size = new(460), Shadow = 16 };
        return On(
            new Slot(name)
            {
                Inset = default, Alpha = 0,
                Content = [new Plate(new(top, bottom)) { Inset = default }, pattern, new Slot("Middle") { Content = [logo, sign] }],
            },
            new MovingTextureCurtainModule(pattern, [logo, sign], Step / 2, hasFixedPattern));
    }

    private static CurtainModuleBase On(SceneObject owner, CurtainModuleBase module)
    {
        owner.Add(module);
        return module;
    }
}
