/*
 * Covers helpers that have little to do with each other: files and paths, text encoding and
 * ciphers, copying, JSON and plug-in messages, easing curves, and the layout of menus and models.
 * Each test stands alone and calls its helper directly. They share a World, whose Journal counts
 * logged errors and whose Tick lets scene objects settle, and a temporary folder for tests that
 * write files. Both are new for each test and removed after it.
 */
using System.Security.Cryptography;
using System.Text;
using static Zephyrine.KorvexFileSystem;

namespace Zephyrine.Tests;

public sealed class SpareTests : IDisposable
{
    readonly World _world = new();
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose()
    {
        _world.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Folders_for_a_file_are_created_and_read_only_files_opened_for_writing()
    {
        string file = Path.Combine(_folder, "a", "b", "c.txt"),
            missing = Path.Combine(_folder, "none");
        // Has to create "a" and "b" together, since WriteAllText does not create folders.
        Assert.Equal(Status.Ok, KorvexFileSystem.CreateDirectoryForFile(file));
        File.WriteAllText(file, "x");
        Assert.Equal(Status.Ok, KorvexFileSystem.SetAttributesOnAllFilesInDirectory(Path.GetDirectoryName(file)!, FileAttributes.ReadOnly));
        Assert.True(new FileInfo(file).IsReadOnly);
        // Also needed for the cleanup: Windows refuses to delete a read-only file, and Dispose
        // would fail.
        Assert.Equal(Status.Ok, KorvexFileSystem.MakeFileWriteableIfExists(file));
        Assert.False(new FileInfo(file).IsReadOnly);
        // Lists direct children only; "a/b" must not appear.
        Assert.Equal(Status.Ok, KorvexFileSystem.GetSubdirectoriesFullOSPaths(out var paths, _folder));
        Assert.Equal([Path.Combine(_folder, "a")], paths);
        // Both calls report the missing file, but only the second logs an error. Tuples are
        // evaluated from left to right, so the count is read after the call.
        Assert.Equal((Status.FileNotFound, 0), (KorvexFileSystem.MakeFileWriteableIfExists(missing), _world.Journal.Errors));
        Assert.Equal((Status.FileNotFound, 1), (KorvexFileSystem.MakeFileWritable(missing), _world.Journal.Errors));
    }

    [Fact]
    public void Only_paths_inside_the_working_folder_are_shortened()
    {
        string here = Environment.CurrentDirectory;
        // The round trip also turns the backslash into a forward slash.
        Assert.Equal(
            "Maps/a.txt",
            KorvexPathUtilities.ConvertFullOsPathToKeldaAssetPath(KorvexPathUtilities.ConvertKeldaAssetPathToFullOsPath(@"Maps\a.txt"))
        );
        Assert.Equal("", KorvexPathUtilities.ConvertFullOsPathToKeldaAssetPath(here));
        // This folder's path begins with the same characters as the working folder but is a
        // different one, so comparing the start of the text is not enough.
        Assert.EndsWith(Path.GetFileName(here) + "2/a", KorvexPathUtilities.ConvertFullOsPathToKeldaAssetPath(here + "2/a"));
        Assert.Null(KorvexPathUtilities.CombineOSPath());
    }

    /// <summary>A player who is done with an offer sees the next one; the last one takes the whole row with it.</summary>
    [Fact]
    public void Offers_in_one_row_vanish_one_by_one()
    {
        var holder = UGUIMultipleAlertsHolder.Create(Canvas.Create("canvas").Object, Frame.Fill());
        var offers = Enumerable.Range(0, 2).Select(i => Kit.Node(holder.Content, $"offer {i}", Frame.Fill())).ToList();
        // The offers are plain nodes; SetupTabs has to run after they are added, and the element
        // fetched below is found on them afterwards.
        holder.SetupTabs();
        offers[1].Get<UGUIMultiplePopUpElement>()!.removeElement();
        // The call was made on the second offer, yet the first one goes, and the second moves up
        // to index 0.
        Assert.Equal((true, 0), (offers[0].IsDestroyed, offers[1].Get<UGUIMultiplePopUpElement>()!.elementIndex));
        Assert.False(holder.IsDestroyed);
        offers[1].Get<UGUIMultiplePopUpElement>()!.removeElement();
        // The holder is checked after a tick, which gives its removal time to take effect.
        _world.Tick();
        Assert.True(holder.IsDestroyed);
    }

    [Fact]
    public void Half_a_UTF8_character_is_refused_as_text()
    {
        byte[]? bytes = null;
        string? text = null;
        Assert.True(KorvexEncodingHelper.ConvertStringToByteArrayWithUtf8Encoder("岩", ref bytes));
        Assert.True(KorvexEncodingHelper.ConvertByteArrayToStringWithUtf8Encoder(bytes, ref text));
        Assert.Equal("岩", text);
        // 岩 takes three bytes in UTF-8, so the first two are an incomplete character. The lone
        // surrogate below is the same case in the other direction.
        Assert.False(KorvexEncodingHelper.ConvertByteArrayToStringWithUtf8Encoder(bytes![..2], ref text));
        Assert.False(KorvexEncodingHelper.ConvertStringToByteArrayWithUtf8Encoder("\ud800", ref bytes));
        // A refused conversion sets its target to null, so no earlier result remains to be taken
        // for a new one.
        Assert.Equal((null, null), (text, bytes));
    }

    /// <summary>Known results of the cipher with blocks of 256 bits, the other by its own way back.</summary>
    [Theory]
    [InlineData("2b7e151628aed2a6abf7158809cf4f3c", "7d1c819d6a88551a0c01c00563dbe7326f60fbd34e6cf18a289ea35e0aafb72d")]
    [InlineData(
        "2b7e151628aed2a6abf7158809cf4f3c762e7160f38b4da56a784d9045190cfe",
        "a49e1cebf5ddfbed6b4e10b82dec1f3fdffcf80381ee3e8163e21c74f8618ed3"
    )]
    public void The_cipher_with_wide_blocks_gives_the_known_results(string key, string expected)
    {
        var text = Convert.FromHexString("3243f6a8885a308d313198a2e03707344a4093822299f31d0082efa98ec4e6c8");
        // The rows bring keys of 16 and 32 bytes while the block stays at 32 bytes, a size that
        // .NET's own Aes does not offer.
        var cipher = new WideCipher(Convert.FromHexString(key));
        var made = cipher.Encrypt(text, new byte[32]);
        // The text fills one block, so 32 bytes are compared with the known result; decrypting
        // takes the whole output.
        Assert.Equal(expected, Convert.ToHexStringLower(made[..32]));
        Assert.Equal(text, cipher.Decrypt(made, new byte[32]));
    }

    [Fact]
    public void A_message_enciphered_with_wide_blocks_is_read_only_when_whole()
    {
        const KorvexCryptoHelper.AESSize size = KorvexCryptoHelper.AESSize.AES256;
        string text = KorvexCryptoHelper.EncryptMessage("保持连胜", "one", size, size);
        Assert.Equal("保持连胜", KorvexCryptoHelper.DecryptMessage(text, "one", size, size));
        // A shortened message must raise an error and not return part of the text. ThrowsAny also
        // accepts derived exceptions.
        Assert.ThrowsAny<CryptographicException>(() => KorvexCryptoHelper.DecryptMessage(text[..^24], "one", size, size));
    }

    /// <summary>
    /// Holds two hard cases for a copier: a reference that can lead back to its owner, and an array
    /// with two dimensions inside a dictionary.
    /// </summary>
    sealed class Branch
    {
        public Branch? Parent;
        public Dictionary<string, int[,]> Leaves = [];
    }

    [Fact]
    public void A_deep_copy_of_an_object_shares_nothing_with_its_source()
    {
        var source = new Branch
        {
            Leaves =
            {
                ["a"] = new[,]
                {
                    { 1, 2 },
                    { 3, 4 },
                },
            },
        };
        // A copier that did not remember the objects it has visited would never finish with this
        // loop. In the copy the loop must lead to the copy itself.
        source.Parent = source;
        var copy = ObjectCopier.Clone(source)!;
        // Changed after copying: the copy still has 3 in that cell, so the array was copied and
        // not shared.
        source.Leaves["a"][1, 0] = 9;
        Assert.Same(copy, copy.Parent);
        Assert.Equal(3, copy.Leaves["a"][1, 0]);
        // Scene objects are refused with an error. Throws demands this exact exception type.
        Assert.Throws<ArgumentException>(() => ObjectCopier.Clone(new SceneObject("thing")));
    }

    /// <summary>
    /// 3000 goes up to 12 × 256 = 3072, and exact multiples stay. Up means towards larger numbers,
    /// so -3 becomes 0. A negative multiple counts by its size, so 5 with -4 gives 8, and zero
    /// leaves the number alone. The last row guards against the overflow of dividing int.MinValue
    /// by -1.
    /// </summary>
    [Theory]
    [InlineData(3000, 256, 3072), InlineData(2048, 256, 2048), InlineData(-3, 256, 0), InlineData(5, -4, 8)]
    [InlineData(7, 0, 7), InlineData(int.MinValue, -1, int.MinValue)]
    public void Numbers_round_up_to_a_multiple(int number, int multiple, int expected) =>
        Assert.Equal(expected, KorvexSystemUtilities.RoundUp(number, multiple));

    [Fact]
    public void The_version_of_the_operating_system_is_compared_with_others()
    {
        ApplicationVersionInfo old = new(0),
            coming = new(int.MaxValue);
        // The single & runs both calls, so both out values are set; with && the second might not
        // be.
        Assert.True(
            KorvexSystemUtilities.IsOSVersionNumberLessThan(old, out bool isLess)
                & KorvexSystemUtilities.IsOSVersionNumberGreaterThan(old, out bool isGreater)
        );
        Assert.Equal((false, true), (isLess, isGreater));
        // The first version is the lower bound and the second the upper. Null sets no upper bound,
        // so the second call fails on its lower bound alone.
        Assert.Equal(
            (true, false),
            (KorvexSystemUtilities.IsValidForOSVersion(old, coming), KorvexSystemUtilities.IsValidForOSVersion(coming, null))
        );
    }

    [Fact]
    public void A_json_map_with_enum_keys_is_read_back_without_entries_that_do_not_fit()
    {
        Dictionary<DayOfWeek, KorvexRequirementsMinMaxFloatPair> map = new()
        {
            [DayOfWeek.Friday] = new() { Min = 2, Max = 3 },
        };
        string json = KorvexJSONHelper.EnumKeyDictionaryToJson(map);
        // Inserted right after the opening brace: a key that is no day, and a day whose value is a
        // list where an object is expected. Both are dropped on reading, with two errors logged,
        // and Friday remains.
        string laidOut = KorvexJSONHelper.FormatJSONForSave(json.Insert(1, """ "No day":{},"Monday":[1,"a, b"],"""));
        // The comma inside the quoted text must not start a new line.
        Assert.Contains("\n  \"Monday\": [\n    1,\n    \"a, b\"\n  ]", laidOut);
        var read = KorvexJSONHelper.EnumKeyDictionaryFromJson<DayOfWeek, KorvexRequirementsMinMaxFloatPair>(laidOut);
        Assert.Equal((DayOfWeek.Friday, 3, 2), (read.Keys.Single(), read.Values.Single().Max, _world.Journal.Errors));
    }

    [Fact]
    public void Reading_from_a_dictionary_tells_whether_the_key_was_there()
    {
        var dict = new Dict { ["n"] = 5L };
        DictionaryHelper.AddGenericEnum(dict, "e", DayOfWeek.Friday);
        // 5 is not an enum value, so nothing is added, and reading "x" below falls back to the 9
        // passed in.
        DictionaryHelper.AddGenericEnum(dict, "x", 5);
        Assert.Equal((5, true), (DictionaryHelper.ReadInt(dict, "n", out bool found, 9), found));
        Assert.Equal((9, false), (DictionaryHelper.ReadInt(dict, "x", out found, 9), found));
        Assert.Equal(DayOfWeek.Friday, DictionaryHelper.ReadGenericEnum(typeof(DayOfWeek), dict, "e"));
    }

    [Fact]
    public void Lists_and_maps_in_plug_in_messages_come_back_whole()
    {
        Dictionary<string, string> map = new() { ["a"] = "", ["b"] = "2" };
        string text = KorvexPluginMessageHelper.DictionaryToString(map);
        // The empty value of "a" is kept as two separators in a row.
        Assert.Equal("a<!--!><!--!>b<!--!>2", text);
        Assert.Equal(map, KorvexPluginMessageHelper.StringToDictionary(text));
        // Three parts cannot form pairs, so the whole map is empty and the first pair is not kept.
        Assert.Empty(KorvexPluginMessageHelper.StringToDictionary("k<!--!>v<!--!>x"));
        // Empty text is a list with one empty entry, while null is a list with none.
        Assert.Equal([""], KorvexPluginMessageHelper.StringToList(""));
        Assert.Empty(KorvexPluginMessageHelper.StringToList(null));
        // Unlike a map, an array loses its empty entries when written.
        Assert.Equal("a", KorvexPluginMessageHelper.ArrayToString(["", "a"]));
    }

    [Fact]
    public void An_alert_of_the_system_is_answered_with_the_buttons_number_and_text()
    {
        List<(int, string)> answers = [];
        KorvexOSAlertManager.AlertButtonPressedEvent += (button, text) => answers.Add((button, text));
        // The -1 marks answers that came through button 1's own event.
        KorvexOSAlertManager.AlertButton1PressedEvent += text => answers.Add((-1, text));
        foreach (string message in (string[])["1<!--!>OK", "5", "no number<!--!>OK"])
            KorvexOSAlertManager.DismissAlert(message);
        // Button 1 raises the general event first and then its own. A missing text becomes empty,
        // and a message without a number raises nothing.
        Assert.Equal([(1, "OK"), (-1, "OK"), (5, "")], answers);
    }

    [Fact]
    public void All_easing_curves_lead_from_start_to_end()
    {
        foreach (var type in Enum.GetValues<EaseType>())
        {
            var ease = ZP1_Interpolate.Ease(type)!;
            // Some curves never come to rest.
            float gap = type is EaseType.EaseInExpo or EaseType.EaseOutExpo or EaseType.EaseInOutExpo ? 0.01f : 1e-5f;
            // The arguments are start, distance, time passed and duration, so the end is 3 + 8 =
            // 11. Time 5 of 2 must stay at the end and not run past it.
            Assert.Equal(3, ease(3, 8, 0, 2), gap);
            Assert.Equal(11, ease(3, 8, 5, 2), gap);
            // 0.6 and 1.4 lie equally far from the middle of the duration. Comparing just these
            // two leaves room for curves that swing in between.
            Assert.True(ease(3, 8, 0.6f, 2) < ease(3, 8, 1.4f, 2), $"{type} turns round");
        }
        Assert.Null(ZP1_Interpolate.Ease((EaseType)22));
        var linear = ZP1_Interpolate.Ease(EaseType.Linear)!;
        Vector3 a = default,
            b = Vector3.UnitX,
            c = Vector3.One;
        // One step in between gives three points: start, middle and end.
        Assert.Equal([a, b / 2, b], ZP1_Interpolate.NewEase(linear, a, b, 1));
        // A quadratic curve has its middle at (a + 2b + c) / 4, and a is zero here.
        Assert.Equal([a, (b + b + c) / 4, c], ZP1_Interpolate.NewBezier(linear, [a, b, c], 1));
        Assert.Equal([a, b, c], ZP1_Interpolate.NewCatmullRom([a, b, c], 0, loop: false));
        // A loop begins again after its last point, so the test takes just four.
        Assert.Equal([a, b, a, b], ZP1_Interpolate.NewCatmullRom([a, b], 0, loop: true).Take(4));
    }

    [Fact]
    public void A_model_is_visible_as_soon_as_its_box_reaches_into_the_cameras_view()
    {
        var camera = SceneObject.Create("eye").Add<Camera>();
        var thing = SceneObject
            .Create("thing")
            .Add(
                new MeshRenderer
                {
                    Mesh = new() { Min = -Vector3.One, Max = Vector3.One },
                }
            );
        // The box reaches 1 in each direction. At height 6.5 its lower edge is at 5.5 and still in
        // view; at height 9 the edge is at 8 and out of it.
        foreach (
            var (place, seen) in ((Vector3, bool)[])
                [(new(0, 0, 10), true), (new(0, 0, 0), true), (new(0, 0, -10), false), (new(0, 6.5f, 10), true), (new(0, 9, 10), false)]
        )
        {
            thing.Object.Position = place;
            // The place stands on both sides so that a failure names the position that caused it.
            Assert.Equal((place, seen), (place, thing.IsVisibleFrom(camera)));
        }
    }

    [Fact]
    public void A_text_builder_adds_key_value_pairs_and_indented_lines()
    {
        var text = new StringBuilder()
            .AddStringBuilderKeyValue("a", "1")
            .AddStringBuilderKeyValue(null, null)
            .AppendNewLineAndIndent(2, false, 3);
        // The comma stands between pairs and not after the last. The line break is followed by 2 ×
        // 3 = 6 spaces.
        Assert.Equal("a:1,nullKey:nullVal\n      ", text.ToString());
    }

    /// <summary>Tools read the columns by their place.</summary>
    [Fact]
    public void The_report_on_mesh_sizes_has_every_figure_in_its_column()
    {
        Mesh water = new()
        {
            Name = "Reflection",
            Positions = new Vector3[1024],
            Normals = new Vector3[1024],
            Colors = [],
            Uvs = new Vector2[1024],
        };
        var lines = MeshMemoryUsageCsvGenerator.GenerateMemoryUsageDumpForMeshes([water]).Split('\n');
        string[] head = lines[0].Split(','),
            entries = lines[1].Split(',');
        Assert.Equal((29, 29), (head.Length, entries.Length));
        // 1024 vertices need 8 Kb for texture coordinates at 8 bytes each, and 12 Kb each for
        // positions and normals at 12 bytes. That makes 32 Kb; the empty colours add nothing.
        Assert.Equal(
            [("All UV's Size (Kb)", "8"), ("Guestimated Runtime Size (Kb)", "32"), ("Guestimated Runtime Size Includes Normals", "True")],
            ((int[])[17, 25, 27]).Select(column => (head[column], entries[column]))
        );
    }

    [Fact]
    public void A_scrolled_selection_list_chooses_the_row_that_stops_in_its_middle()
    {
        var list = UIScrollableSelection.Create(Canvas.Create("canvas").Object, Frame.Sized(300, 360));
        list.SetupList(["a", "b", "c", "d", "e"], inSelected: 1);
        Assert.Equal(1, list.GetSelectedIndex());
        var view = list.Object.Get<ScrollView>()!;
        view.Share = new(0, 0.2f);
        // Gives the list time to settle after the scroll position was set by hand. Row "d" must
        // then be chosen and stand in the middle of the view, within 1 unit.
        for (int i = 0; i < 60; i++)
            _world.Tick();
        Assert.Equal(3, list.GetSelectedIndex());
        Assert.Equal(view.View.WorldBox.Middle.Y, view.Content!.Object.Find("d")!.Area!.WorldBox.Middle.Y, 1f);
    }

    /// <summary>Three cases of one content that reaches from (-100, -40) to (100, 40).</summary>
    [Theory]
    [InlineData(false, -10, 10, -110, 110)]
    [InlineData(true, -50, 50, -50, 50)]
    [InlineData(true, 0, 60, 30, 90)]
    public void A_background_plate_fits_around_its_content(bool isFixed, int padLeft, int padRight, float left, float right)
    {
        var parent = Kit.Node(Canvas.Create("canvas").Object, "parent", Frame.At(Frame.Middle, 30, 20, 500, 500));
        var content = Kit.Node(parent, "content", Frame.Fill());
        Kit.Picture(content, "", Frame.At(Frame.Middle, -50, -20, 100, 40));
        Kit.Picture(content, "", Frame.At(Frame.Middle, 50, 20, 100, 40));
        // Would widen the content to 250 on the right, but an inactive picture must not count.
        Kit.Picture(content, "", Frame.At(Frame.Middle, 200, 0, 100, 40)).Object.Active = false;
        var plate = Kit.Node(parent, "plate", Frame.At(Frame.BottomLeft, 0, 0, 10, 10));
        var envelope = plate.Add(
            new EnvelopContent
            {
                targetRoot = content,
                FixedWidth = isFixed,
                padLeft = padLeft,
                padRight = padRight,
                padBottom = -5,
                padTop = 5,
            }
        );
        var box = plate.Area!.WorldBox;
        // The parent's place (30, 20) is taken off first. A free width adds the pads to the
        // content: -100 - 10 and 100 + 10. In both fixed rows the width is padRight minus padLeft
        // and the middle is their sum, so 0 and 60 give a width of 60 around 60, from 30 to 90.
        // The height follows the content: -40 - 5 and 40 + 5.
        Assert.Equal((left, -45, right, 45), (box.Min.X - 30, box.Min.Y - 20, box.Max.X - 30, box.Max.Y - 20));
        // The plate lies inside this parent and would have to enclose itself, so no tween is made.
        envelope.targetRoot = parent;
        Assert.Null(envelope.ExecuteTween(1));
    }

    [Fact]
    public void A_model_of_any_size_is_scaled_to_its_place_in_a_menu()
    {
        var model = SceneObject.Create("model");
        (model.LocalScale, model.LocalAngles) = (new(3), new(0, 90, 0));
        var part = SceneObject.Create("part", model);
        part.Add(
            new MeshRenderer
            {
                Mesh = new() { Min = new(1, 0, 0), Max = new(5, 2, 1) },
            }
        );
        // The box measures 4 × 2 × 1, so the longest side sets the scale: 2 / 4 = 0.5, which
        // replaces the earlier 3. The box's middle (3, 1, 0.5) must land on the origin, although
        // the model is turned by 90 degrees.
        UIUtilities.ConformMeshObjectToUiSpace(model, 2);
        Assert.Equal(0.5f, model.LocalScale.X, 1e-5f);
        Assert.True(part.ToWorld(new(3, 1, 0.5f)).Length() < 1e-5f);
    }

    /// <summary>
    /// The text contains letters outside ASCII, so the test also shows that these survive both
    /// directions.
    /// </summary>
    [Fact]
    public void A_support_code_can_be_read_back() =>
        Assert.Equal("Größe 7", ZPSupportManager.GetDecodedValue(ZPSupportManager.GetEncodedValue("Größe 7")));
}
