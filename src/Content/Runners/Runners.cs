/*
 * Lists the playable characters and their outfits and turns each row into assets. Runner and
 * Outfit fill a row with bundle data, a function that builds the figure, and a voice. Recipes
 * wraps each row in a function that builds the figure, finishes it with motions, dust and weight,
 * and pairs it with a character record. Portraits and NameOf read the same table, so a new row
 * reaches all three.
 */
namespace Content;

/// <summary>All characters that can run, each in a bundle of its own. Their order is that of the menus.</summary>
public static class Runners
{
    /// <summary>Numbers of characters that other lists name.</summary>
    public const int GrannyPo = 4,
        TinClank = 5,
        WinterRook = 20,
        PorcelainClank = 23,
        MidnightVix = 26;

    /// <summary>Metres above the ground: shoulders and head.</summary>
    const float LowestOfPortrait = 0.92f;

    /// <summary>
    /// The first number is the character's ID, not its place: WinterRook is 20 but stands eighth.
    /// IDs must differ, since NameOf takes the first match. The second number of an Outfit is the
    /// ID of the character it belongs to.
    /// </summary>
    static readonly (CharacterDataBundleInfo Info, Func<Figure> Build, Speaker Voice)[] _all =
    [
        Runner(0, "洛克", "背着一包地图，照样迷路", CostType.Free, 0, Rook.Build, Speaker.Rook),
        Runner(1, "阿梅", "她的琴声让金币跳起舞来", CostType.Free, 0, Mei.Build, Speaker.Mei),
        Runner(2, "布朗", "挖了一辈子铜，从没跑输过塌方", CostType.Coin, 4000, Bron.Build, Speaker.Bron),
        Runner(3, "小狐", "披上狐皮，连风都追不上", CostType.Coin, 15000, Vix.Build, Speaker.Vix),
        Runner(GrannyPo, "包婆婆", "赶集要迟到了，谁也别挡路", CostType.Coin, 50000, Po.Build, Speaker.Po),
        Runner(TinClank, "铁丁", "上一次发条，跑一百年", CostType.Special, 30, Clank.Build, Speaker.Clank),
        Runner(6, "云岚", "等风来，不如自己跑起来", CostType.Special, 90, Yun.Build, Speaker.Yun),
        Outfit(WinterRook, 0, "洛克", "冬装", "再冷的山口也拦不住他", CostType.Coin, 8000, Rook.Winter, Speaker.Rook),
        Outfit(22, 3, "小狐", "雪狐装", "雪地里只看得见两只耳朵", CostType.Token, 40, Vix.Arctic, Speaker.Vix),
        Outfit(PorcelainClank, TinClank, "铁丁", "青花装", "轻拿轻放，他可是件瓷器", CostType.Scroll, 340, Clank.Porcelain, Speaker.Clank),
        Outfit(21, 1, "阿梅", "灯节装", "灯节一过，碎片都落进了路边的宝箱", CostType.Token, 12, Mei.Festive, Speaker.Mei),
        Outfit(80, 6, "云岚", "追风装", "每次开跑都能乘风冲刺1,000米，一枚金币也不花", CostType.Coin, 1000000, Yun.Storm, Speaker.Yun),
        // For each kind of money there is one more outfit, for players who own everything else.
        Outfit(24, 1, "阿梅", "水墨装", "一笔画成，墨还没干她就跑了", CostType.Coin, 70000, Mei.Ink, Speaker.Mei),
        Outfit(25, TinClank, "铁丁", "鎏金装", "镀金用光了全部家当，跑起来格外小心", CostType.Coin, 500000, Clank.Gilded, Speaker.Clank),
        Outfit(MidnightVix, 3, "小狐", "玄狐装", "夜里只听得见脚步声", CostType.Scroll, 450, Vix.Midnight, Speaker.Vix),
        Outfit(27, GrannyPo, "包婆婆", "新春装", "年货要抢第一份，谁也别挡路", CostType.Token, 100, Po.NewYear, Speaker.Po),
        Outfit(28, 2, "布朗", "霜胡子", "在冰下挖了一冬，胡子再也没化开", CostType.Special, 160, Bron.Frozen, Speaker.Bron),
        Outfit(29, 0, "洛克", "夜行装", "地图看不清，不过反正也会迷路", CostType.Special, 450, Rook.Shadow, Speaker.Rook),
    ];

    /// <summary>The name of a character, after that of its outfit.</summary>
    public static string NameOf(int id) =>
        Array.Find(_all, runner => runner.Info.CharacterID == id).Info is { } info
            ? $"{info.CostumeName} {info.DisplayName}".TrimStart()
            : throw new InvalidDataException($"there is no runner {id}");

    /// <summary>
    /// Must stay below _all: static fields are set in the order they are written, and above it this
    /// would convert an array that is still null. The figures are not built here but when a
    /// recipe's function runs.
    /// </summary>
    public static readonly Recipe[] Recipes = Array.ConvertAll(_all, runner => new Recipe(runner.Info, () =>
    {
        // The figure is built and finished before anything refers to it, as the aura, the record
        // and the endings all take the finished model.
        var (info, build, voice) = runner;
        var (model, record) = (Finish(build()), new SceneObject(info.EditorResourceFolderName));
        Auras.Give(record.Name, model);
        // Run and menu share one model. The pitch is the inverse of the voice's size: a size of
        // 1.25 gives 0.8, so bigger speakers sound deeper.
        record.Add(
            new CharacterData
            {
                GameDataPrefab = model,
                MenuDataPrefab = model,
                DefaultMaterial = Materials.Solid,
                TransMaterial = Materials.Unharmed,
                SoundFrequencyMult = 1 / voice.Size,
                IsFemale = voice.IsFemale,
                Voice = VoiceSounds.Of(voice),
            }
        );
        record.Add(Endings.Of(model));
        // Both assets go by the same name in different folders, such as Characters/Festive and
        // Models/Festive.
        return [("Characters/" + record.Name, record), ("Models/" + record.Name, model)];
    }));

    /// <summary>Portraits of all characters, for menus and lists.</summary>
    internal static IEnumerable<Recipe> Portraits =>
        _all.Select(r =>
            Portrait.Of(
                "Characters",
                Path.GetFileNameWithoutExtension(r.Info.PortraitURL!),
                () => r.Build().Model,
                turn: 12,
                from: LowestOfPortrait
            )
        );

    /// <summary>
    /// Makes the row of a character in its own clothes. ParentID and CostumeName stay unset here,
    /// which is why NameOf trims the space before a name without a costume: 0 gives "洛克", 20 gives
    /// "冬装 洛克".
    /// </summary>
    static (CharacterDataBundleInfo, Func<Figure>, Speaker) Runner(
        int id,
        string displayName,
        string description,
        CostType currency,
        int price,
        Func<Figure> build,
        Speaker voice
    )
    {
        // The name comes from the method itself: Mei.Build gives "Mei", Mei.Festive gives
        // "Festive". Folder, bundle and portrait follow from it, so renaming a method renames them
        // all, and two outfits may not share a method name even in different classes. Pass a named
        // method and not a lambda, whose own method name would end up here.
        string name = build.Method.Name == nameof(Rook.Build) ? build.Method.DeclaringType!.Name : build.Method.Name;
        return (
            new()
            {
                CharacterID = id,
                DisplayName = displayName,
                DisplayDescription = description,
                PurchaseCostType = currency,
                Price = price,
                ScrollPrice = currency == CostType.Scroll ? price : 0,
                PortraitURL = name.ToLowerInvariant() + ".png",
                EditorResourceFolderName = name,
                BundleName = "Char_" + name,
                BundleLocation = AssetBundleLocation.Shipped,
                BundleVersion = 1,
            },
            build,
            voice
        );
    }

    /// <summary>A character in other clothes.</summary>
    static (CharacterDataBundleInfo, Func<Figure>, Speaker) Outfit(
        int id,
        int character,
        string displayName,
        string costume,
        string description,
        CostType currency,
        int price,
        Func<Figure> build,
        Speaker voice
    )
    {
        // An outfit is a full row with its own ID, price and bundle; the two values set next tie
        // it to its character.
        var outfit = Runner(id, displayName, description, currency, price, build, voice);
        (outfit.Item1.ParentID, outfit.Item1.CostumeName) = (character, costume);
        return outfit;
    }

    /// <summary>Lets a figure move, with weight and dust.</summary>
    public static SceneObject Finish(Figure runner)
    {
        // Recipes calls this for every runner, while Portraits takes the model straight from the
        // build function, without motions, dust or weight. The object that GiveWeight returns is
        // the one to use afterwards.
        runner.Animate([.. RunnerMotions.All, .. BoardMotions.All, .. CartMotions.All, .. FlumeMotions.All, .. SledMotions.All]);
        Figure.RaiseDust(runner.Model, 1.2f, 0.1f, 3);
        return runner.GiveWeight();
    }
}
