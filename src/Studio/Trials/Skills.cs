/*
 * Plays nine games, one for each pairing of three skills with three regions, and prints how the
 * runs went. The games run in parallel, each in its own world, and share only the opened sounds
 * and the bag that takes their results. The report begins once all games are done, and sorts what
 * the bag holds in no fixed order.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using Zephyrine;

namespace Studio;

/// <summary>
/// Lets a child, an average player and an expert run in each region until something ends them, with nothing bought or learned: whether no
/// region is easier than the one before, and no end commoner than all others.
/// </summary>
static class Skills
{
    public static void Compare(string contentFolder, int runs)
    {
        var watch = Stopwatch.StartNew();
        var sounds = Fairness.OpenSounds(contentFolder);
        var all = new ConcurrentBag<(Skill Skill, int Place, string Region, Outing Run)>();
        // The longest first.
        var games = from skill in Skill.All.Reverse() from place in Enumerable.Range(0, 3) select (skill, place);
        Parallel.ForEach(games, Skill.Threads, game =>
        {
            var (skill, place) = game;
            // Seeded by place alone, as the learner is, so all three skills start a region from
            // the same seeds.
            using var world = new World { Random = new(place) };
            Outing.Begin(world, contentFolder, sounds);
            int region = ZPWorldInfo.RegionMgr.RegionSelectDisplayOrder[place];
            ZPWorldInfo.RegionMgr.UnlockRegion(region);
            Outing.GoTo(world, region);
            // One learner stays for all runs of a game: what he met in earlier runs no longer
            // counts as new.
            var learner = new Learner(skill, place);
            for (int i = 0; i < runs; i++)
                all.Add((skill, place, TrackSystem.TrackMgr.Info?.Name ?? "", Outing.Play(world, learner)));
        });
        foreach (var skill in Skill.All)
        {
            foreach (var region in all.Where(r => r.Skill == skill).GroupBy(r => (r.Place, r.Region)).OrderBy(r => r.Key.Place))
            {
                var played = region.Select(r => r.Run).OrderBy(r => r.Stats.TimeInRun).ToList();
                // Sorted by time, shortest first: of 20 runs these are indices 10 and 18, of 10
                // runs 5 and 9, the longest.
                var (middle, long_) = (played[played.Count / 2].Stats, played[played.Count * 9 / 10].Stats);
                // Minutes inside the runs, not on the clock.
                double minutes = played.Sum(r => r.Stats.TimeInRun) / 60;
                Console.WriteLine(
                    FormattableString.Invariant(
                        $"{skill.Name}, {region.Key.Region}: middle run {middle.TimeInRun:0} s, {middle.DistanceTraveled:0} m, one in ten {long_.TimeInRun:0} s; {played.Sum(r => r.Stats.CoinCountTotal) / minutes:0} coins a minute; ended by {Outing.Count(played)}"
                    )
                );
            }
            Console.WriteLine($"{skill.Name}, everywhere: ended by {Outing.Count(all.Where(r => r.Skill == skill).Select(r => r.Run))}");
        }
        Console.WriteLine(
            FormattableString.Invariant($"{all.Sum(r => r.Run.Stats.TimeInRun):0} s played in {watch.Elapsed.TotalSeconds:0} s")
        );
    }
}
