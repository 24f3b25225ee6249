/*
 * Paints the interface's plates, icons and emblem and packs them into one sprite atlas. Make runs
 * when the recipe does: it adds each plate, then each entry of _icons, then the emblem, closes the
 * shelf, and checks that each kind of potion has its icon. An entry joins names, parted by '|', to
 * a painter that draws with a Brush. Has asks the same table whether a name is known, without
 * painting anything.
 */
using static Content.Brush;

namespace Content;

/// <summary>All icons and plates of the interface by their names.</summary>
public static class IconLibrary
{
    /// <summary>
    /// Static fields are set from top to bottom, so _icons is still null when this line runs. The
    /// lambda puts Make off until the recipe is carried out, when the table is full.
    /// </summary>
    public static readonly Recipe Recipe = new("Interface", static () => [("Interface/Icons", Make())]);

    /// <summary>Pixels along an icon's side; it shows 100 painter's units.</summary>
    const int IconSize = 168;
    /// <summary>
    /// In pixels. A sheet holds at most six icons across and six down: 1088 / 168 = 6.5 and 1024 /
    /// 168 = 6.1.
    /// </summary>
    const int SheetWidth = 1088,
        SheetHeight = 1024;
    const float Density = Plates.Density;

    /// <summary>
    /// Must stand above _icons, which reads it while being set; further down, the entry would get
    /// null in place of a painter.
    /// </summary>
    static readonly Action<Brush> _question = Signs.Badge("C9A0FF", "6A3AB8", Signs.Question, 0.66f);

    /// <summary>Several names may mean the same icon.</summary>
    static readonly (string Names, Action<Brush> Paint)[] _icons =
    [
        ("Icon_Coin|coin|SignIn@coin", Treasure.Coin),
        ("coinRed", Treasure.DoubleCoin),
        ("coinBlue", Treasure.TripleCoin),
        ("Icon_Gem|gem", Treasure.Gem),
        ("store_coins_small", Treasure.Heap(Treasure.Coin, 2)),
        ("store_coins_medium", Treasure.Heap(Treasure.Coin, 3)),
        ("store_coins_big", Treasure.Heap(Treasure.Coin, 4)),
        ("store_coins_large", Treasure.Heap(Treasure.Coin, 5)),
        ("store_coins_huge", Treasure.Heap(Treasure.Coin, 6)),
        ("store_gems_small", Treasure.Heap(Treasure.Gem, 2)),
        ("store_gems_medium", Treasure.Heap(Treasure.Gem, 3)),
        ("store_gems_big", Treasure.Heap(Treasure.Gem, 4)),
        ("store_gems_large", Treasure.Heap(Treasure.Gem, 5)),
        ("store_gems_huge", Treasure.Heap(Treasure.Gem, 6)),
        ("Key", Treasure.Key),
        ("Token", Treasure.Token),
        ("Scroll_Icon", Treasure.Scroll),
        ("Icon_ChalStar|Star", Treasure.Star),
        ("Icon_ChalDiamond", b => Treasure.Gem(b, "FFD0F4", "F27BD0", "A82A8A")),
        ("Chest_Wood|store_chest_icon", Treasure.Chest("B4713A", "6E3D1C", "9AA6AE", "5A6870")),
        ("Chest_Bronze", Treasure.Chest("8A5A3A", "55301A", "F0A468", "A85A20")),
        ("Chest_Silver", Treasure.Chest("6A86A8", "3A4E70", "F4FAFF", "9AB0C0")),
        ("Chest_Gold", Treasure.Chest("C23A4A", "7A1A2A", "FFE48A", "D98212")),
        ("Icon_ChestFree", Treasure.OpenChest),
        ("General_Relic|Relic", Treasure.Relic),
        ("hat", Treasure.Hat),
        ("Icon_MapGeneric|Icon_Chal_Zone", Treasure.Map),
        ("Trophy|Google_play_icon", Treasure.Trophy),
        ("GoldRank", Treasure.Medal("FFF0A0", "E08A14")),
        ("SilverRank", Treasure.Medal("FFFFFF", "93A5B0")),
        ("BronzeRank", Treasure.Medal("FFC79A", "A85A20")),
        ("Shield", PowerIcons.Shield),
        ("Magnet|storeItemVacuum|storeItemVacuum@2x", PowerIcons.Magnet),
        ("Boost|powerup_boost|Icon_PowerupBoost|storeItemBoost|storeItemBoost@2x", PowerIcons.Boost),
        ("Bolt|Icon_Chal_Ability", PowerIcons.Bolt),
        ("powerup_coin_bonus", PowerIcons.More(Treasure.Heap(Treasure.Coin, 3))),
        ("powerup_gem_bonus", PowerIcons.More(Treasure.Gem)),
        ("powerup_score_bonus|store_coin_doubler", PowerIcons.Times("2")),
        ("powerup_question_mark", _question),
        ("headstart", PowerIcons.HeadStart),
        ("headstart_mega", PowerIcons.MegaHeadStart),
        ("headstart_nutcracker", PowerIcons.WindHeadStart),
        ("AngelWings|storeItemPermaWings|storeItemPermaWings@2x", PowerIcons.Wings),
        ("Clock", PowerIcons.Clock),
        ("Mirage", PowerIcons.Potion("B6F0FF", "3A9AD8", Signs.Runner)),
        ("PheonixWings", PowerIcons.Potion("FFB07A", "D8381C", PowerIcons.Wings)),
        ("MultiMeter", PowerIcons.Potion("B4F58A", "3E9A1E", PowerIcons.Bolt)),
        ("VevizIzodod", PowerIcons.Potion("F0A8FF", "8A3AC0", Signs.Person)),
        ("Slo-mo", PowerIcons.Potion("FFE9A0", "E08A14", PowerIcons.Clock)),
        ("store_potions", Treasure.Heap(PowerIcons.Potion("F0A8FF", "8A3AC0", PowerIcons.Bolt), 3)),
        .. PotionsManager.Kinds.Select(static potion =>
            (PotionsManager.GetPotionIconName(potion, disabled: true), PowerIcons.Potion("C8C8C8", "80807E"))
        ),
        ("Pause", Signs.Pause),
        ("Play", Signs.Play),
        ("Icon_Back|Back", Signs.Back),
        ("Next|Icon_TabArrow", Signs.Next),
        ("Up", Signs.Up),
        ("Down", Signs.Down),
        ("Close", Signs.Close),
        ("Check|Icon_Equip", Signs.Check),
        ("PlusIcon|Plus", Signs.Plus),
        ("Question", Signs.Question),
        ("Information", Signs.Information),
        ("Restart", Signs.Restart),
        ("Home", Signs.Home),
        ("Share", Signs.Share),
        ("Sound", Signs.Sound),
        ("Music", Signs.Music),
        ("Person|Icon_Chal_Character", Signs.Person),
        ("Shop", Signs.Bag),
        ("List", Signs.List),
        ("running_man|Icon_Chal_Score", Signs.Runner),
        ("Gear", Signs.Gear),
        ("Heart", Signs.Heart),
        ("Lock", Signs.Lock),
        ("watch_video|Video", Signs.Video),
        ("Calendar", Signs.Calendar),
        ("Mail", Signs.Mail),
        ("Bell", Signs.Bell),
        ("Portrait_Blank", Signs.Nobody),
        ("Icon_Chal_Collect", Treasure.Heap(Treasure.Coin, 4)),
        (
            "BoltBadge",
            Signs.Badge("8CF4F0", "1586A0", b => b.Flat(Path("M10,-46 L-30,6 L-5,6 L-14,46 L30,-12 L5,-12 L20,-46Z"), "FFFFFF"), 0.62f)
        ),
        ("New", Signs.Badge("FF9A8A", "D0281C", static b => b.Flat(Union(Disc(0, 34, 11), Thick(Path("M0,-36 L0,8"), 19)), "FFFFFF"))),
        ("GreenArrow|arrowUp|SocialAtlas 1_17", Signs.Arrow("C6F58A", "3E9A1E", 0)),
        ("RedArrow|arrowDown|SocialAtlas 1_14", Signs.Arrow("FF9A8A", "C2301C", 180)),
        ("arrowLeft", Signs.Arrow("FFF0A0", "EE9A1C", -90)),
        ("arrowRight", Signs.Arrow("FFF0A0", "EE9A1C", 90)),
        ("Swipe", Signs.Swipe),
        ("You|Guest|HUDStockProfilePic", Faces.Face("F2B98A", "6A3E1E", "E2401C", Faces.Cap)),
        ("TopRunnerStockProfilePic", Faces.Face("D89A6A", "2A1A14", "2A8AB8", Faces.Band)),
        ("风行者", Faces.Face("E8B48A", "E8E4DA", "3A6AC0", Faces.Band)),
        ("阿月", Faces.Face("F6CDA8", "1E1A2A", "C04A9A")),
        ("石头", Faces.Face("A86E48", "4A4440", "7A7F86", Faces.Cap)),
        ("小燕", Faces.Face("F2B98A", "3A1E12", "2AA8A0", Faces.Band)),
        ("老周", Faces.Face("D8A078", "C8C4BC", "6A4A30")),
        ("青竹", Faces.Face("EFC298", "1E3A22", "4EAE28", Faces.Band)),
        ("豆豆", Faces.Face("F8D0AA", "B86A2A", "F0B02C", Faces.Cap)),
        ("阿福", Faces.Face("C88858", "241812", "D8381C")),
        ("米拉", Faces.Face("A06A44", "2A1812", "8A3AC0", Faces.Band)),
        ("小虎", Faces.Face("F0B070", "D8681C", "2A1A14")),
        ("DarkStoackProfilePic", Faces.Face("A06A44", "2A1812", "5AA83A")),
        ("runner_outline", Signs.Nobody),
        ("GoldFrame", Faces.Frame("FFF0A0", "E08A14")),
        ("SilverFrame", Faces.Frame("FFFFFF", "93A5B0")),
        ("BronzeFrame", Faces.Frame("FFC79A", "A85A20")),
        ("leaderboards_crown|Crown|vip01|vip02", Faces.Crown),
        ("store_starterpack|Gift", Words.Gift),
        ("store_merchandise", Words.Shirt),
        ("no_ads_icon", Words.No(Signs.Video)),
        ("1", Words.Word("1")),
        ("2", Words.Word("2")),
        ("3", Words.Word("3")),
        ("bonus100", Words.Word("+100")),
        ("bonus250", Words.Word("+250")),
        ("bonus500", Words.Word("+500")),
        ("messageHighScore", Words.Word("新纪录!")),
        ("messageNiceJob", Words.Word("真棒!")),
        ("sparkleParticle|flare_green", static b => b.Flat(Star(0, 0, 46, 7, 4), "FFFFFF")),
    ];

    /// <summary>
    /// Compares whole names, capitals included: "coin" is found, "Coin" is not. It searches the
    /// table alone, not the plates or the emblem, so "Emblem" gives false.
    /// </summary>
    public static bool Has(string icon) => Array.Exists(_icons, known => known.Names.Split('|').Contains(icon));

    static SpriteAtlas Make()
    {
        var sheets = new Shelf(SheetWidth, SheetHeight);
        foreach (var plate in Plates.All)
        {
            var sprite = Add(plate);
            if (!plate.IsShaded)
                continue;
            // Only the height changes, so the copy has the same name, width and border. Were it
            // left in the list, two sprites would answer to one name. sprite.Tall still holds it
            // after it is removed there.
            sprite.Tall = Add(plate with { Height = Plates.High });
            // The tall copy is found through the plate, not by its name.
            sheets.Sprites.Remove(sprite.Tall);
        }
        // The last number is the painter's scale: 168 / 108 = 1.56 pixels a unit. So 108 units fit
        // along the side, and a shape from -50 to 50 has 4 left at each edge for its outline.
        foreach (var (names, paint) in _icons)
            sheets.Add(names, IconSize, IconSize, Density, IconSize / 108f, paint);
        // 700 * 1.5 = 1050 pixels wide and 405 high, which leaves 38 of the sheet's 1088 in width.
        // A larger Width or Density in Emblem has to stay within that.
        sheets.Add(
            "Emblem",
            (int)(Emblem.Width * Emblem.Density),
            (int)(Emblem.Height * Emblem.Density),
            Emblem.Density,
            Emblem.Density,
            Emblem.Paint
        );
        sheets.Finish();
        // A kind of potion without a picture of its name stops the build here, with both in the
        // message, and does not show up later as a gap on the screen. The grey icons for disabled
        // potions need no check, as the table makes one for each kind. The pattern with var always
        // matches and only keeps the name for the test and the message.
        foreach (var potion in PotionsManager.Kinds)
            if (PotionsManager.GetPotionIconName(potion) is var name && !sheets.Sprites.Exists(sprite => sprite.Name == name))
                throw new InvalidDataException($"the potion {potion} has no icon '{name}': add it to {nameof(IconLibrary)}");
        // Uses the shelf's own list, from which the tall copies are gone by now.
        return new() { Name = "Icons", Sprites = sheets.Sprites };

        Sprite Add(Plates.Plate plate)
        {
            // Rounds each size to the nearest pixel, where HudArt cuts the fraction off.
            int width = (int)MathF.Round(plate.Width * Density),
                height = (int)MathF.Round(plate.Height * Density),
                border = (int)MathF.Round(plate.Border * Density);
            // The painter gets half the width and height in units, not pixels, since it draws
            // about the middle of the plate.
            var sprite = sheets.Add(plate.Name, width, height, Density, Density, b => plate.Paint(b, plate.Width / 2, plate.Height / 2));
            // The four sides share one border, in pixels like the sprite's own size.
            sprite.Left = sprite.Right = sprite.Top = sprite.Bottom = border;
            return sprite;
        }
    }
}
